// Buying, upgrading, painting and selling cars.

#include <algorithm>

#include "data/config/car_queries.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_messages.h"
#include "data/records/customisation/customisation_messages.h"
#include "data/records/shop/car_pack.h"
#include "data/rules/cars/car_names.h"
#include "data/rules/cars/finishes.h"
#include "data/rules/chests/drawn_rewards.h"
#include "data/rules/economy/purchases.h"
#include "standin/routes/routes.h"

namespace standin {
namespace {

BuyCarPackResponse BuyCarOfPack(Account& account, const BuyCarPackRequest& request, AdUnlockType adKind) {
    const auto pack = Found(ConfigData::GetCarPackById(request.PackId));
    if (!account.PayFor(adKind, pack->Id, *pack->Price, request.PriceType)) return {};

    const auto car = Rules::AddCarDataAsync(pack->CarData, request.InstanceId);
    car->State = CarState::Equipped;
    return {account.AddCar(*car)};
}

BuyCarPackResponse BuyCarPack(Account& account, const BuyCarPackRequest& request) {
    Require(!account.Player->CarPackOwned.Contains(request.PackId), ReturnCode::PurchaseCancel);
    Require(Rules::IsCarPackOnOffer(account.Player, *Found(ConfigData::GetCarPackById(request.PackId))),
            ReturnCode::LockedItem);
    const auto bought = BuyCarOfPack(account, request, AdUnlockType::CarPack);
    if (bought.CarData) account.Player->CarPackOwned.Add(request.PackId);
    return bought;
}

BuyCarPackResponse BuyCar(Account& account, const BuyCarPackRequest& request) {
    return BuyCarOfPack(account, request, AdUnlockType::CarPack2);
}

/// The client draws the car's quality and stats.
Shared<Bytes> MergeCarFragments(Account& account, const MergeCarFragmentRequest& request) {
    const auto design = Found(ConfigData::GetCarById(request.CarData->Id));
    const auto held = account.Player->CarBlueprints.Find([&](const auto& each) { return each->CarId == design->Id; });
    Require(held && held->FragmentAmount >= std::max(design->FragmentRequireAmount, 1), ReturnCode::NotEnoughMaterial);
    const auto car = Rules::AcceptMergedCar(*request.CarData);
    Require(static_cast<bool>(car), ReturnCode::InvalidArguments);

    held->FragmentAmount -= design->FragmentRequireAmount;
    return Wire(New<MergeCarFragmentResponse>({account.AddCar(*car)}));
}

void UpgradeCar(Account& account, const UpgradeCarRequest& request) {
    const auto car = account.OwnedCar(request.CarInstanceId);
    Require(request.LevelUpgrade <= ConfigData::GetCarById(car->Id)->LevelMaxUpgrade(), ReturnCode::MaxUpgrade);
    Require(request.LevelUpgrade > car->Level, ReturnCode::PurchaseCancel);
    RequireOk(Rules::CheckCarUpgrade(*account.Player, request));

    account.Pay(*Rules::CarUpgradePrice(*account.Player, request), request.PriceType);
    car->Level = request.LevelUpgrade;
    account.CountForQuests(QuestKeyType::UpgradeCar);
}

void EquipCar(Account& account, const EquipCarRequest& request) {
    Rules::EquipCar(*account.Player, account.OwnedCar(request.CarInstanceId));
}

void LockCar(Account& account, const LockCarRequest& request) {
    account.OwnedCar(request.CarInstanceID)->IsLock = request.IsLocked;
}

void RenameCar(Account& account, const ChangeCarSubNameRequest& request) {
    const auto& name = request.SubName.Str();
    Require(name == Rules::AllowedCarName(name) && name.size() <= Rules::LongestCarName, ReturnCode::InvalidArguments);
    account.OwnedCar(request.CarInstanceId)->SubName = request.SubName;
}

void SellCars(Account& account, const SellCarsRequest& request) {
    auto& player = *account.Player;
    const auto check = Rules::CheckCarSale(player, request.CarIDSells);
    Require(check == ReturnCode::OK, check);
    for (const auto& id : request.CarIDSells) {
        const auto car = account.OwnedCar(id);
        Rules::FreeAccessorySlots(player, id);
        account.RemoveCar(car);
        account.Earn(ConfigData::GetCarById(car->Id)->CarPrices.GetOrDefault(car->Quality));
    }
}

template <class Request>
int FinishIdOf(const Request& request) {
    if constexpr (requires { request.decalId; }) {
        return request.decalId;
    } else {
        return request.surfaceId;
    }
}

/// A finish is for one car model, which its id names.
void RequireFinishOf(const CarData& car, int id) {
    constexpr int FinishesOfCar = 100;
    Require(id < 1 || id / FinishesOfCar == car.Id, ReturnCode::UnsatisfyCondition);
}

/// An id below 1 takes it off. One without a price is free.
template <const Rules::Finish& finish, class Request>
void WearFinish(Account& account, const Request& request) {
    const int id = FinishIdOf(request);
    auto& car = *account.OwnedCar(request.carInstanceId);
    RequireFinishOf(car, id);
    Require(id < 1 || ((*account.Player).*finish.Owned).Contains(id) || !finish.PriceOf(id), ReturnCode::LockedItem);

    finish.PutOn(car, id);
    account.CountForQuests(QuestKeyType::CarDecoration);
}

template <const Rules::Finish& finish, class Request>
void BuyFinish(Account& account, const Request& request) {
    const int id = FinishIdOf(request);
    auto& owned = (*account.Player).*finish.Owned;
    Require(!owned.Contains(id), ReturnCode::PurchaseCancel);
    if (const auto car = Rules::FindCar(*account.Player, request.carInstanceId)) RequireFinishOf(*car, id);
    if (!account.PayFor(finish.AdKind, id, *Found(finish.PriceOf(id)), request.priceType)) return;

    owned.Add(id);
    if (Rules::FindCar(*account.Player, request.carInstanceId)) WearFinish<finish>(account, request);
}

}  // namespace

Routes CarRoutes() {
    return {
        On(ApiList::BuyCarPack, BuyCarPack),
        On(ApiList::BuyCar, BuyCar),
        On(ApiList::MergeCarFragment, MergeCarFragments),
        On(ApiList::UpgradeCar, UpgradeCar),
        On(ApiList::EquipCar, EquipCar),
        On(ApiList::LockCar, LockCar),
        On(ApiList::ChangeCarSubName, RenameCar),
        On(ApiList::SellCar, SellCars),
        On(ApiList::BuyCarBodySurface, BuyFinish<Rules::BodyFinish, BuyCarBodySurfaceRequest>),
        On(ApiList::BuyCarRimSurface, BuyFinish<Rules::RimFinish, BuyCarRimSurfaceRequest>),
        On(ApiList::BuyCarGlassSurface, BuyFinish<Rules::GlassFinish, BuyCarGlassSurfaceRequest>),
        On(ApiList::BuyDecal, BuyFinish<Rules::DecalFinish, BuyDecalRequest>),
        On(ApiList::ChangeCarBodySurface, WearFinish<Rules::BodyFinish, ChangeCarBodySurfaceRequest>),
        On(ApiList::ChangeCarRimSurface, WearFinish<Rules::RimFinish, ChangeCarRimSurfaceRequest>),
        On(ApiList::ChangeCarGlassSurface, WearFinish<Rules::GlassFinish, ChangeCarGlassSurfaceRequest>),
        On(ApiList::EquipDecal, WearFinish<Rules::DecalFinish, EquipDecalRequest>),
    };
}

}  // namespace standin
