#pragma once

#include "data/records/record.h"

namespace data {

struct Price;
struct RewardItem;
struct ShowRoomData;

/// The income of one slot, or a total.
struct IncomeSlotData {
    DESCRIBED(IncomeSlotData);

    int SlotId{};
    std::int64_t ShowRoomMoney{};
    std::int64_t Gold{};
};

/// The income that has built up.
struct GetShowRoomIncomeReponse {
    DESCRIBED(GetShowRoomIncomeReponse);

    List<Shared<IncomeSlotData>> IncomeSlotDatas{};
    List<Shared<RewardItem>> RewardItems{};
};

/// Claims the showroom money of slots.
struct ClaimShowRoomIncomeRequest {
    DESCRIBED(ClaimShowRoomIncomeRequest);

    List<int> claimSlotIds{};
};

/// What a claim paid, and the showroom after it.
struct ClaimShowRoomIncomeResponse {
    DESCRIBED(ClaimShowRoomIncomeResponse);

    Shared<IncomeSlotData> IncomeClaimed{};
    Shared<data::ShowRoomData> ShowRoomData{};
};

/// What a visitor took.
struct ReceiveShowRoomIncomeReponse {
    DESCRIBED(ReceiveShowRoomIncomeReponse);

    Shared<IncomeSlotData> ReveiceIncome{};
};

/// Asks for a share of another showroom's income.
struct StealBenefitsRequest {
    DESCRIBED(StealBenefitsRequest);

    String OtherAccountID{};
};

/// The share of another showroom's income.
struct StealBenefitsReponse {
    DESCRIBED(StealBenefitsReponse);

    Shared<Price> Reward{};
};

}  // namespace data
