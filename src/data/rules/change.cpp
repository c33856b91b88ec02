#include "data/rules/change.h"

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/cars/car.h"
#include "data/records/shop/ad_rewards.h"
#include "data/rules/economy/purchases.h"
#include "data/rules/player/belongings.h"

namespace data::Rules {

void Change::Pay(const Price& price, const String& item, int quantity) {
    for (const auto& currency : Currencies) Require(currency.Covers(*_player, price), currency.Shortfall);
    for (const auto& currency : Currencies) Settle(currency, -currency.PartOf(price), item, quantity);
}

void Change::Pay(const Price& price, PriceType paidWith, const String& item) {
    const auto* const currency = FindCurrency(paidWith);
    const int part = currency ? currency->PartOf(price) : 0;
    // A price that is only in gold or real money has no part in cash, and must not be had for nothing by paying in
    // cash.
    const bool isFree = price.GetIntPrice() == 0 && price.ProductId.IsNullOrEmpty();
    Require(part > 0 || isFree, ReturnCode::InvalidArguments);
    if (part == 0) return;

    Require(currency->Covers(*_player, price), currency->Shortfall);
    Settle(*currency, -part, item);
}

void Change::PayShowRoomMoney(int price, const String& item) {
    const auto& currency = *FindCurrency(CurrencyId::ShowroomMoney);
    Require(_player->ShowRoomMoney >= price, currency.Shortfall);
    Settle(currency, -price, item);
}

bool Change::PayFor(const Offer& offer, PriceType paidWith, DateTime now) {
    const auto& [kind, id, price, item] = offer;
    if (paidWith != PriceType::Ads) {
        Pay(price, paidWith, item);
        // Whoever pays need not watch the rest of the ads that they have begun with.
        _player->AdUnlocks.Remove(FindAdUnlock(*_player, kind, id));
        return true;
    }

    Require(price.Ads > 0, ReturnCode::InvalidArguments);
    Require(CanWatchUnlockAd(*_player, kind, id, price, now), ReturnCode::LimitPurchasePerDay);
    Count(QuestKeyType::WatchAdsReward);
    return CountUnlockAd(*_player, kind, id, price, now);
}

void Change::Earn(CurrencyId currency, int amount, const String& item) {
    if (const auto* const known = FindCurrency(currency)) Settle(*known, amount, item);
}

void Change::Earn(const Shared<Price>& price, const String& item) {
    if (!price) return;
    for (const auto& currency : Currencies) Settle(currency, currency.PartOf(*price), item);
}

void Change::Settle(const Currency& currency, int amount, const String& item, int quantity) {
    if (amount == 0) return;
    auto& balance = currency.BalanceOf(*_player);
    balance += amount;
    Payments.push_back({currency.Id, amount, balance, item, quantity});
}

void Change::AddCar(const Shared<CarData>& car) {
    Found(ConfigData::GetCarById(car->Id));
    Require(!FindCar(*_player, car->InstanceID), ReturnCode::AlreadyExisted);
    Rules::AddCar(*_player, car);
    NewCars.Add(car);
}

void Change::AddAccessory(const Shared<AccessoryData>& accessory) {
    Found(ConfigData::GetAccessoryById(accessory->itemId));
    Require(!FindAccessory(*_player, accessory->instanceId), ReturnCode::AlreadyExisted);
    Rules::AddAccessory(*_player, accessory);
    NewAccessories.Add(accessory);
}

void Change::RemoveCar(const Shared<CarData>& car) {
    FreeAccessorySlots(*_player, car->InstanceID);
    _player->CarDatas.Remove(car);
    GoneCars.Add(car);
}

void Change::RemoveAccessory(const Shared<AccessoryData>& accessory) {
    _player->AccessoryDatas.Remove(accessory);
    GoneAccessories.Add(accessory);
}

}  // namespace data::Rules
