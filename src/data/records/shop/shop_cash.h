#pragma once

#include "data/records/enums/economy_enums.h"
#include "data/records/record.h"
#include "data/records/values/price.h"
#include "data/records/values/reward_item.h"

namespace data {

/// A pack in the shop.
struct ShopCashItem {
    DESCRIBED(ShopCashItem);

    int Id{};  ///< Unique over all tabs.
    Shared<data::Price> Price{};
    float SalePercent{};  ///< The discount.
    List<Shared<RewardItem>> RewardDatas{};
    bool IsBigPack{};

    /// The price's amount after the discount, rounded down.
    int GetPrice() const;
    /// The quantity of the first reward, or 0.
    int GetRewardAmount() const;
};

struct ShopCashRow {
    DESCRIBED(ShopCashRow);

    float Height{};
    List<Shared<ShopCashItem>> Items{};
};

struct ShopCashTab {
    DESCRIBED(ShopCashTab);

    ShopCashTabType Type{};
    List<Shared<ShopCashItem>> ShopCashItems{};
    bool IsTabDefault{};  ///< Whether the shop opens on it.
};

/// The money packs.
struct MoneyConfig {
    DESCRIBED(MoneyConfig);

    List<Shared<Money>> Config{};
};

/// Buys a cash pack with gold.
struct UpdateCashRequestData {
    DESCRIBED(UpdateCashRequestData);

    int cashID{};  ///< Of the `ShopCashItem`.
    bool isOffline{};
};

struct UpdateCashResponseData {
    DESCRIBED(UpdateCashResponseData);

    int cashReward{};
};

}  // namespace data
