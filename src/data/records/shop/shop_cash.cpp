/*
 * Numbers the shop's cash records and works out a pack's discounted price and the amount of its
 * first reward.
 */
#include "data/records/shop/shop_cash.h"

#include "data/wire/describe_record.h"
#include "engine/math/scalar.h"

namespace data {

DESCRIBE(ShopCashItem, WIRE(1, Id), WIRE(2, Price), WIRE(3, SalePercent), WIRE(4, RewardDatas), WIRE(5, IsBigPack));
DESCRIBE(ShopCashRow, WIRE(1, Height), WIRE(2, Items));
DESCRIBE(ShopCashTab, WIRE(1, Type), WIRE(2, ShopCashItems), WIRE(3, IsTabDefault));
DESCRIBE(MoneyConfig, WIRE(1, Config));
DESCRIBE(UpdateCashRequestData, WIRE(1, cashID), WIRE(2, isOffline));
DESCRIBE(UpdateCashResponseData, WIRE(1, cashReward));

// A fractional discount counts until the first truncation: 12.5 percent off 99 gives 87.5 * 99 =
// 8662.5, then 8662, then 86. Price must not be null.
int ShopCashItem::GetPrice() const {
    return Math::TruncateToInt((100 - SalePercent) * Price->GetPrice()) / 100;
}

int ShopCashItem::GetRewardAmount() const {
    return RewardDatas.IsEmpty() ? 0 : RewardDatas.First()->Quantity;
}

}  // namespace data
