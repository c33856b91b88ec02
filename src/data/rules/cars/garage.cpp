#include "data/rules/cars/garage.h"

#include <algorithm>
#include <string>

#include "data/config/car_queries.h"
#include "data/records/cars/car.h"
#include "data/rules/cars/car_names.h"
#include "data/rules/economy/purchases.h"
#include "data/rules/player/belongings.h"

namespace data::Rules {
namespace {

Change BuyCarFor(AdUnlockType adKind, const Shared<PlayerData>& player, const BuyCarPackRequest& request,
                 DateTime now) {
    const auto pack = Found(ConfigData::GetCarPackById(request.PackId));
    Require(!HasCarPack(*player, *pack), ReturnCode::PurchaseCancel);
    Change change(player);
    if (!change.PayFor({adKind, pack->Id, *pack->Price, std::to_string(pack->CarData->Id)}, request.PriceType, now))
        return change;

    const auto car = AddCarDataAsync(pack->CarData, request.InstanceId);
    car->State = CarState::Equipped;
    change.AddCar(car);
    player->CarPackOwned.Add(request.PackId);
    return change;
}

}  // namespace

Change BuyCarPack(const Shared<PlayerData>& player, const BuyCarPackRequest& request, DateTime now) {
    Require(IsCarPackOnOffer(player, *Found(ConfigData::GetCarPackById(request.PackId))), ReturnCode::LockedItem);
    return BuyCarFor(AdUnlockType::CarPack, player, request, now);
}

Change BuyCar(const Shared<PlayerData>& player, const BuyCarPackRequest& request, DateTime now) {
    return BuyCarFor(AdUnlockType::CarPack2, player, request, now);
}

Change MergeCarFragment(const Shared<PlayerData>& player, const MergeCarFragmentRequest& request) {
    const auto design = Found(ConfigData::GetCarById(Found(request.CarData)->Id));
    const auto held = player->CarBlueprints.Find([&](const auto& each) { return each->CarId == design->Id; });
    Require(held && held->FragmentAmount >= std::max(design->FragmentRequireAmount, 1), ReturnCode::NotEnoughMaterial);

    Change change(player);
    change.AddCar(request.CarData);
    held->FragmentAmount -= design->FragmentRequireAmount;
    return change;
}

Change UpgradeCar(const Shared<PlayerData>& player, const UpgradeCarRequest& request) {
    const auto car = Found(FindCar(*player, request.CarInstanceId));
    const auto design = Found(ConfigData::GetCarById(car->Id));
    Require(request.LevelUpgrade <= design->LevelMaxUpgrade(), ReturnCode::MaxUpgrade);
    const auto price = design->GetPriceUpgradeToLevel(car->Level, request.LevelUpgrade);
    const auto* const currency = FindCurrency(request.PriceType);
    Require(currency != nullptr, ReturnCode::InvalidArguments);
    Require(request.LevelUpgrade > car->Level && currency->PartOf(*price) > 0, ReturnCode::PurchaseCancel);

    Change change(player);
    change.Pay(*price, request.PriceType, std::to_string(design->Id));
    car->Level = request.LevelUpgrade;
    change.Count(QuestKeyType::UpgradeCar);
    return change;
}

Change SellCars(const Shared<PlayerData>& player, const SellCarsRequest& request) {
    for (const auto& id : request.CarIDSells) {
        const auto car = Found(FindCar(*player, id));
        Require(!car->IsLock && car->State != CarState::Equipped, ReturnCode::LockedItem);
    }

    Change change(player);
    for (const auto& id : request.CarIDSells) {
        const auto car = FindCar(*player, id);
        if (!car) continue;  // An id that is listed twice pays once.
        change.RemoveCar(car);
        const auto design = ConfigData::GetCarById(car->Id);
        if (design) change.Earn(design->CarPrices.GetOrDefault(car->Quality), std::to_string(car->Id));
    }
    return change;
}

Change EquipCar(const Shared<PlayerData>& player, const EquipCarRequest& request) {
    RaceWith(*player, Found(FindCar(*player, request.CarInstanceId)));
    return Change(player);
}

Change LockCar(const Shared<PlayerData>& player, const LockCarRequest& request) {
    Found(FindCar(*player, request.CarInstanceID))->IsLock = request.IsLocked;
    return Change(player);
}

Change ChangeCarSubName(const Shared<PlayerData>& player, const ChangeCarSubNameRequest& request) {
    const auto& name = request.SubName.Str();
    Require(name == AllowedCarName(name) && name.size() <= LongestCarName, ReturnCode::InvalidArguments);
    Found(FindCar(*player, request.CarInstanceId))->SubName = request.SubName;
    return Change(player);
}

}  // namespace data::Rules
