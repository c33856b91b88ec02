/*
 * Defines the messages that report a win, update a chest slot, open it and read an account's
 * progress. Requests name a slot by its index alone. The update and open replies return a whole
 * `BattleChestInfo`, not just the slot that changed.
 */
#pragma once

#include "data/records/enums/economy_enums.h"
#include "data/records/enums/progression_enums.h"
#include "data/records/record.h"

namespace data {

// Declaring these two is enough here, since the replies hold them only through `Shared`.
struct BattleChestInfo;
struct ChestReward;

/// Reports a win. The reply is the new `BattleChestInfo`.
struct UpdateBattleChestProgressRequestData {
    DESCRIBED(UpdateBattleChestProgressRequestData);

    int Map{};
    DifficultType Difficulty{};
    // The chest ids in `BattleChestRewardShared` are split by this tier.
    int EquippedCarTierId{};
};

/// Starts a slot's countdown, or reports that it has run out.
struct UpdateBattleChestRequestData {
    DESCRIBED(UpdateBattleChestRequestData);

    int SlotIndex{};
    BattleChestState UpdateState{};
    bool BecomeSubUser{};
    bool HasPlayedAnim{};
};

struct UpdateBattleChestResponseData {
    DESCRIBED(UpdateBattleChestResponseData);

    DateTime UpdateTime{};
    Shared<BattleChestInfo> NewBattleChestInfo{};
};

struct OpenBattleChestRequestData {
    DESCRIBED(OpenBattleChestRequestData);

    int SlotIndex{};
};

struct OpenBattleChestResponseData {
    DESCRIBED(OpenBattleChestResponseData);

    List<Shared<ChestReward>> ChestRewards{};
    int FinalOpenChestPrice{};  ///< The gold that was charged.
    Shared<BattleChestInfo> NewBattleChestInfo{};
};

struct GetPlayerBattleChestProgressRequestData {
    DESCRIBED(GetPlayerBattleChestProgressRequestData);

    String AccountId{};
};

struct GetPlayerBattleChestProgressResponseData {
    DESCRIBED(GetPlayerBattleChestProgressResponseData);

    // Starts as a dictionary made by `New`, not as the `{}` that other collections in these
    // records use. `decltype` takes the type from the member itself, so the two cannot drift
    // apart.
    Dictionary<String, String> Progresses = decltype(Progresses)::New();
};

}  // namespace data
