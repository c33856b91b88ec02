/*
 * Finds the player's cars, equips one, and passes on what follows from a change. The equipped car
 * is kept in `Account().Views` so that it need not be searched for each time. Whatever changes a
 * car's state or the list must therefore call `GetCarDataEquipped(true)` before it asks for the
 * equipped car or its power. Added cars pass through the rules first and then through
 * `CarsHaveChanged`.
 */
#include "net/store/garage/cars.h"

#include "data/config/car_queries.h"
#include "data/records/cars/car_messages.h"
#include "data/records/enums/car_enums.h"
#include "data/records/player/player_data.h"
#include "data/records/quest/collection.h"
#include "data/rules/cars/combat_power.h"
#include "data/rules/cars/garage.h"
#include "data/rules/player/belongings.h"
#include "data/rules/showroom/slots.h"
#include "engine/core/log.h"
#include "engine/tasks/wait.h"
#include "net/api/car_calls.h"
#include "net/store/menu_slots.h"
#include "net/store/operation.h"
#include "net/store/player.h"
#include "net/store/progress/collection.h"
#include "net/store/state.h"
#include "services/events/store_events.h"

namespace net::DataManagerStatic {
namespace {

bool IsInvalidCar(const Shared<CarData>& car) {
    return !car || car->InstanceID.IsNullOrEmpty() || !ConfigData::GetCarById(car->Id);
}

}  // namespace

List<Shared<CarData>> CarDataOwnerList() {
    return OfPlayer(&data::PlayerData::CarDatas);
}

Shared<CarData> GetCarDataById(const String& carInstanceId) {
    return CarDataOwnerList().Find(Having(&CarData::InstanceID, carInstanceId));
}

bool IsCarOwned(int id) {
    return IsCarInListData(id, CarDataOwnerList());
}

bool IsCarInListData(int id, const List<Shared<CarData>>& carDatas) {
    return carDatas.Any(Having(&CarData::Id, id));
}

// Only a car that was found is remembered. While none is equipped, each call searches the list
// again, so a newly equipped car then turns up without a reset. If several are marked as equipped,
// the first in the list counts.
Shared<CarData> GetCarDataEquipped(bool isReset) {
    auto& equipped = Account().Views._carDataEquip;
    if (!equipped || isReset) equipped = CarDataOwnerList().Find(Having(&CarData::State, CarState::Equipped));
    return equipped;
}

Shared<CarData> CarDataEquip() {
    return GetCarDataEquipped(false);
}

bool IsCarEquipped(const String& instanceId) {
    return CarDataEquip() && CarDataEquip()->InstanceID == instanceId;
}

Shared<Car> GetCarEquipInfo() {
    try {
        return CarDataEquip() ? ConfigData::GetCarById(CarDataEquip()->Id) : nullptr;
    } catch (const Error&) {
        // A failed lookup looks the same to callers as having no equipped car.
        return nullptr;
    }
}

int GetCarEquippedPower() {
    return CombatPowerHelper::CalculateCombatPower(CarDataEquip(), nullptr, true);
}

ApiCall<> EquipCar(String carInstanceId) {
    const auto request = New<EquipCarRequest>({carInstanceId});
    return Perform(ApiManager::EquipCar(request), [=] {
        Rules::EquipCar(PlayerData(), *request);
        // Must come after the rule, which changes the cars' states, and before the power is asked
        // for. Otherwise the power would still be that of the previous car.
        GetCarDataEquipped(true);
        OnCarEquippedPowerChange();
    });
}

// The power is worked out after the wait, not at the call, so it includes changes made later in
// the same frame. Two calls in one frame raise the event twice. Callers here start it without
// waiting for it.
Task<> OnCarEquippedPowerChange() {
    co_await NextFrame();
    Tell(EventManager::OnEquipedCarPowerChange, GetCarEquippedPower());
}

void AddCarData(List<Shared<CarData>> carDatas) {
    carDatas.RemoveAll(IsInvalidCar);
    if (carDatas.IsEmpty() || !PlayerData()) return;

    for (const auto& car : carDatas) Rules::AddCar(*PlayerData(), car);
    CarsHaveChanged(carDatas, {});
}

void CarsHaveChanged(const List<Shared<CarData>>& added, const List<Shared<CarData>>& removed) {
    if (added.IsEmpty() && removed.IsEmpty()) return;

    UpdateCarCollection(added);
    for (const auto& car : removed) {
        // The showroom may be absent, and then there is nothing to take the car out of.
        if (Account().ShowRoomData) Rules::RemoveFromShowRoom(*Account().ShowRoomData, car->InstanceID);
    }
    // The remembered car may be among the removed ones, or an added one may be the equipped car.
    // The comparison below needs the fresh answer.
    GetCarDataEquipped(true);
    if (added.Contains(CarDataEquip())) OnCarEquippedPowerChange();
}

void ValidatePlayerCarData() {
    CarDataOwnerList().RemoveAll(IsInvalidCar);
}

// Invalid cars go first, so that the first car left is one with an instance id and a design: of an
// invalid car, A and B, with none equipped, A is chosen. The reset keeps a dropped car from still
// counting as equipped. With no cars left, nothing is sent.
Task<> ValidateCarDataEquip() {
    ValidatePlayerCarData();
    if (!CarDataOwnerList().IsEmpty() && !GetCarDataEquipped(true))
        co_await EquipCar(CarDataOwnerList()[0]->InstanceID);
}

void CacheCarIcon() {
    for (const auto& car : CarDataOwnerList()) Tell(MenuSlots::LoadCarImage, car->InstanceID);
}

}  // namespace net::DataManagerStatic
