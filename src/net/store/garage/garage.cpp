/*
 * Buys, merges, upgrades, sells, locks and renames cars. Each action pairs a server call with a
 * rule that repeats it on the player's data, and announces what the rule reports. Where the reply
 * brings a car, that car's data feeds the rule, so that the device and the server agree on it.
 * Both ways of buying share `TakeBoughtCar` and differ only in their rule and in what follows.
 */
#include "net/store/garage/garage.h"

#include "data/records/api/api_list.h"
#include "data/records/enums/return_code.h"
#include "data/rules/cars/garage.h"
#include "data/rules/cars/new_car.h"
#include "data/rules/player/own_chance.h"
#include "engine/tasks/wait.h"
#include "net/api/car_calls.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/progress/quests.h"
#include "services/events/store_events.h"
#include "services/time/server_clock.h"

namespace net::DataManagerStatic {
namespace {

/// True when the reply's car has become the player's.
template <class Rule>
bool TakeBoughtCar(Rule rule, BuyCarPackRequest request, const ApiReply<Shared<BuyCarPackResponse>>& reply) {
    const auto car = reply->data ? reply->data->CarData : nullptr;
    // The request came by value, so the caller's own stays unchanged. The rule has to see the
    // server's instance id, or later calls could name a car that the server does not know.
    if (car) request.InstanceId = car->InstanceID;
    // Runs even when the reply has no car. Its result is needed next, as `TakeGoods` works on the
    // `NewCars` that it reports.
    const auto change = rule(PlayerData(), request, RequestResponeHandler::UtcNow());
    TakeGoods(reply, &BuyCarPackResponse::CarData, change.NewCars);
    Announce(change, ApiList::BuyCarPack);
    return !!car;
}

// Looks for the equipped car only after the wait, so it names the one that is equipped by then.
// The event goes out whether or not the bought car is that one, and not at all when none is
// equipped.
Task<> ReloadDataAsync() {
    co_await NextFrame();
    if (CarDataEquip()) Tell(EventManager::OnEquipCarDone, CarDataEquip()->InstanceID);
}

/// The server takes the device's word for what comes of it.
Shared<CarData> DrawMergedCar(const data::PlayerData& player, int carId) {
    const auto held = player.CarBlueprints.Find(Having(&CarBlueprint::CarId, carId));
    // The text changes with the car and the fragments held: car 7 with 30 fragments gives "car 7
    // of 30", and without a blueprint "car 7 of 0". It must be made before the merge uses up the
    // fragments.
    const auto draw = fmt::format("car {} of {}", carId, held ? held->FragmentAmount : 0);
    // Nothing reads this object by name. It has to stay in scope until the car has been generated,
    // so don't remove it as unused or move it into a smaller block.
    const Rules::OwnChance chance(player, draw, player.TotalDayPlay);
    return CarHelper::GenerateCarDataByCarID(carId);
}

}  // namespace

ApiCall<Shared<BuyCarPackResponse>> OnBuyCar(Shared<BuyCarPackRequest> request) {
    return Perform(ApiManager::OnBuyCar(request),
                   [=](const auto& reply) { TakeBoughtCar(Rules::BuyCar, *request, reply); });
}

ApiCall<Shared<BuyCarPackResponse>> OnBuyCarPack(Shared<BuyCarPackRequest> request) {
    return Perform(ApiManager::OnBuyCarPack(request), [=](const auto& reply) {
        if (TakeBoughtCar(Rules::BuyCarPack, *request, reply)) ReloadDataAsync();
    });
}

// Needs a loaded player, as the car is drawn before the call and sent along. What the player gets
// locally is the car in the reply, not the drawn one. Without data in the reply, the rule receives
// a null car.
ApiCall<Shared<MergeCarFragmentResponse>> MergeCarFragment(int carId) {
    const auto request = New<MergeCarFragmentRequest>({.CarData = DrawMergedCar(*PlayerData(), carId)});
    return Perform(ApiManager::MergeCarFragment(request), [](const auto& reply) {
        const auto car = reply->data ? reply->data->CarData : nullptr;
        Announce(Rules::MergeCarFragment(PlayerData(), {car}), ApiList::MergeCarFragment);
    });
}

ApiCall<> UpgradeCar(Shared<UpgradeCarRequest> request) {
    return Perform(ApiManager::UpgradeCar(request), [=] {
        Announce(Rules::UpgradeCar(PlayerData(), *request), ApiList::UpgradeCar);
        Tell(EventManager::CheckNotifyNewAccessory);
        // The announced power is that of the equipped car, so upgrading another car leaves it
        // alone.
        if (IsCarEquipped(request->CarInstanceId)) OnCarEquippedPowerChange();
    });
}

ApiCall<> SellCars(Shared<SellCarsRequest> request) {
    // Nothing to sell counts as a success and costs no call, so callers may pass on an empty
    // selection or no request.
    if (!request || request->CarIDSells.IsEmpty()) return AnswerAtOnce(ReturnCode::OK);

    return Write(ApiManager::SellCars(request), ApiList::SellCar, Rules::SellCars, request);
}

ApiCall<> OnLockCar(String carInstanceID, bool isLock) {
    // One request serves both ways: `isLock` false unlocks the car.
    const auto request = New<LockCarRequest>({carInstanceID, isLock});
    return Write(ApiManager::LockCar(request), ApiList::LockCar, Rules::LockCar, request);
}

ApiCall<> OnChangeCarSubName(Shared<ChangeCarSubNameRequest> request) {
    return Write(ApiManager::ChangeCarSubName(request), ApiList::ChangeCarSubName, Rules::ChangeCarSubName, request);
}

}  // namespace net::DataManagerStatic
