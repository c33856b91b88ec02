/*
 * Moves cars and accessories between a player's garage and the market, and gold or other money
 * along with them. Each trade checks its conditions, then records payments, earnings and moved
 * goods in a `Change`. Selling takes the goods out, while unlisting and buying put them in through
 * the same helper, so a car and its accessories travel together both ways. Sell slots are counted
 * from the design's free ones plus those bought.
 */
#include "data/rules/economy/market.h"

#include <algorithm>
#include <array>

#include "common/text/json_builder.h"
#include "data/config/shop_queries.h"
#include "data/rules/player/belongings.h"

namespace data::Rules {
namespace {

constexpr int MostGold = 99'999'999;
constexpr int HalfDay = 120;  ///< The shorter of the two choices, and the next is its older form.
constexpr int OldHalfDay = 12;
constexpr int FullDay = 240;

/// Those that go with a car, or the one that is traded by itself.
List<Shared<AccessoryData>> AccessoriesIn(const MarketSellData& goods) {
    // A copy, because adding the single accessory to the goods' own list would make it grow with
    // each call.
    auto accessories = goods.AttachedAccessories.Copy();
    if (goods.AccessoryData) accessories.Add(goods.AccessoryData);
    return accessories;
}

/// The design ids of what is traded, as the reports name it.
String LabelOf(const Shared<CarData>& car, const List<Shared<AccessoryData>>& accessories) {
    JsonBuilder label;
    if (car) label.Append("car", car->Id);
    for (const auto& accessory : accessories) label.Append("accessory", accessory->itemId);
    return label.Build();
}

String LabelOf(const MarketSellData& goods) {
    return LabelOf(goods.CarData, AccessoriesIn(goods));
}

void MoveIntoGarage(Change& change, const MarketSellData& goods) {
    if (goods.CarData) change.AddCar(goods.CarData);
    for (const auto& accessory : AccessoriesIn(goods)) change.AddAccessory(accessory);
}

}  // namespace

QuorUtils::ListingFees ListingFeesOf(const MarketSellRequestData& request) {
    const auto& price = *Found(request.Price);
    // Only gold is taken as a price, from 1 up to `MostGold`.
    Require(price.Cash == 0 && price.Ads == 0 && price.Gold >= 1 && price.Gold <= MostGold, ReturnCode::OutOfRange);
    const std::array durations{HalfDay, OldHalfDay, FullDay};
    Require(std::ranges::count(durations, request.ListingDuration) > 0, ReturnCode::InvalidArguments);
    // Both 120 and 12 count as half a day here.
    return QuorUtils::GetMarketListingFinalResultUpdate(price.Gold, request.ListingDuration != FullDay);
}

Change SellItemToMarket(const Shared<PlayerData>& player, const MarketSellRequestData& request) {
    Require(player->Level >= ConfigData::GetRequestUnlockSell()->Level, ReturnCode::NotEnoughCondition);
    const bool isCar = request.MarketItemType == MarketItemType::Car;
    // From here on, a null car means that a single accessory is being sold.
    const auto car = isCar ? Found(FindCar(*player, request.ItemInstanceId)) : nullptr;
    Require(!car || (!car->IsLock && car->State != CarState::Equipped), ReturnCode::LockedItem);
    // For a car this collects all that it wears, for an accessory just the one with the requested
    // id.
    const auto accessories = player->AccessoryDatas.Where([&](const auto& accessory) {
        return (car ? accessory->carDataEquipId : accessory->instanceId) == request.ItemInstanceId;
    });
    // A car may be sold bare, but an accessory has to be found. The next check relies on this when
    // it takes the first one.
    Require(isCar || !accessories.IsEmpty(), ReturnCode::NotFound);
    // An accessory that a car wears cannot be sold by itself.
    Require(isCar || (!accessories.First()->isLocked && accessories.First()->carDataEquipId.IsNullOrEmpty()),
            ReturnCode::LockedItem);

    Change change(player);
    // The fees and the label are worked out before the payment, so a refused price or duration
    // takes neither gold nor goods.
    change.Pay({.Gold = ListingFeesOf(request).DepositFee}, LabelOf(car, accessories));
    for (const auto& accessory : accessories) change.RemoveAccessory(accessory);
    if (car) change.RemoveCar(car);
    change.Count(QuestKeyType::MarketTransaction);
    return change;
}

Change ModifyListingItem(const Shared<PlayerData>& player, const MarketSellRequestData& request) {
    Change change(player);
    // The deposit is due in full again for each modification, whatever was paid on listing.
    change.Pay({.Gold = ListingFeesOf(request).DepositFee}, "none");
    return change;
}

Change UnlistItemFromMarket(const Shared<PlayerData>& player, const MarketSellData& offer) {
    Change change(player);
    MoveIntoGarage(change, offer);
    return change;
}

Change ClaimCurrencyFromSoldItem(const Shared<PlayerData>& player, const MarketSellData& sold) {
    Change change(player);
    // The amount is the one stored with the sale, with no fee worked out again here.
    change.Earn(sold.ReceiveAmount, LabelOf(sold));
    return change;
}

Change BuyItemFromMarket(const Shared<PlayerData>& player, const MarketSellData& offer) {
    Require(player->Level >= ConfigData::GetRequestUnlockPurchase()->Level, ReturnCode::NotEnoughCondition);
    Change change(player);
    change.Pay(*offer.Price, LabelOf(offer));
    MoveIntoGarage(change, offer);
    change.Count(QuestKeyType::MarketTransaction);
    return change;
}

int SellSlotsOf(const PlayerData& player) {
    return QuorUtils::GetFreeSlotFromConfig() + player.NumberMarketSlotBought;
}

Change BuyMoreSellSlot(const Shared<PlayerData>& player) {
    const auto slots = ConfigData::GetMarketSlotsConfig();
    // Slots are indexed from zero, so the number already held is the index of the next: with 2
    // free and 1 bought it is 3, the fourth slot. Past the end of the design there is nothing left
    // to buy.
    const int next = SellSlotsOf(*player);
    Require(slots.HasIndex(next), ReturnCode::ExceedAllowedSlots);
    Change change(player);
    change.Pay(*slots[next]->Price, "none");
    ++player->NumberMarketSlotBought;
    return change;
}

}  // namespace data::Rules
