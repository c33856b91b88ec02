#include "data/rules/player/belongings.h"

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/workshop_queries.h"
#include "data/records/cars/car.h"
#include "data/records/workshop/workshop.h"

namespace data::Rules {

Shared<CarData> FindEquippedCar(const PlayerData& player) {
    return player.CarDatas.Find([](const auto& car) { return car->State == CarState::Equipped; });
}

Shared<CarData> FindCar(const PlayerData& player, const String& instanceId) {
    return player.CarDatas.Find([&](const auto& car) { return car->InstanceID == instanceId; });
}

Shared<AccessoryData> FindAccessory(const PlayerData& player, const String& instanceId) {
    return player.AccessoryDatas.Find([&](const auto& accessory) { return accessory->instanceId == instanceId; });
}

void FreeAccessorySlot(const PlayerData& player, const String& carInstanceId, AccessoryType type) {
    const auto fitted = player.AccessoryDatas.Find([&](const auto& accessory) {
        if (accessory->carDataEquipId != carInstanceId) return false;
        const auto design = ConfigData::GetAccessoryById(accessory->itemId);
        return design && design->Type == type;
    });
    if (fitted) fitted->carDataEquipId = "";
}

Shared<CarData> AddCarDataAsync(const Shared<CarData>& carData, const String& cloneInstanceId) {
    const auto car = carData->Clone();
    car->InstanceID = cloneInstanceId;
    return car;
}

Shared<AccessoryData> AddAccessoryAsync(const Shared<AccessoryData>& accessoryData, const String& cloneInstanceId) {
    const auto accessory = New<AccessoryData>(*accessoryData);
    accessory->instanceId = cloneInstanceId;
    accessory->level = 0;
    accessory->Type = AccessoryType::None;
    accessory->Quality = Quality::None;
    return accessory;
}

Shared<AccessoryData> GuideAccessoryFor(const CarData& car, const Shared<AccessoryData>& offered) {
    const auto items = car.CombatItemLevels.Select(&CombatItemLevel::CombatItemId);
    if (items.IsEmpty() || items.Contains(offered->combatItemId)) return offered;

    // Each item that the car lacks has a stand-in of its own. All parts on the same one would pass its last level.
    auto lacking = List<int>::New();
    auto free = items.Copy();
    for (const auto& guide : ConfigData::GetAccessoryGuidesByCar(car.Id)) {
        const int raised = guide->AccessoryData->combatItemId;
        if (!items.Contains(raised) && !lacking.Contains(raised)) lacking.Add(raised);
        free.Remove(raised);
    }
    const auto standIns = free.IsEmpty() ? items : free;
    const auto accessory = New<AccessoryData>(*offered);
    accessory->combatItemId = standIns[lacking.IndexOf(offered->combatItemId) % standIns.Count()];
    return accessory;
}

Shared<AccessoryData> MakeGuideAccessory(const Shared<AccessoryData>& offered, const String& instanceId,
                                         const String& carInstanceId) {
    const auto design = ConfigData::GetAccessoryById(offered->itemId);
    if (!design) return nullptr;
    const auto accessory = AddAccessoryAsync(offered, instanceId);
    accessory->isLocked = false;
    accessory->isNew = false;
    accessory->carDataEquipId = carInstanceId;
    accessory->carDefaultId = design->CarId;
    return accessory;
}

void FreeAccessorySlots(const PlayerData& player, const String& carInstanceId) {
    for (const auto& accessory : player.AccessoryDatas) {
        if (accessory->carDataEquipId == carInstanceId) accessory->carDataEquipId = "";
    }
}

void RaceWith(const PlayerData& player, const Shared<CarData>& chosen) {
    for (const auto& car : player.CarDatas) car->State = car == chosen ? CarState::Equipped : CarState::None;
}

void AddCar(PlayerData& player, const Shared<CarData>& car) {
    const auto own = [](List<int>& owned, std::initializer_list<int> ids) {
        for (const int id : ids) {
            if (!owned.Contains(id)) owned.Add(id);
        }
    };
    const auto design = ConfigData::GetCarById(car->Id);
    own(player.RimSurfaceOwned, {design->RimSurfaceIdDefault, car->RimSurfaceId});
    own(player.BodySurfaceOwned, {design->BodySurfaceIdDefault, car->BodySurfaceId});
    own(player.GlassSurfaceOwned, {design->GlassSurfaceDefaultId, car->GlassSurfaceId});
    own(player.DecalOwned, {car->DecalId});
    player.CarDatas.Add(car);
    if (car->State == CarState::Equipped) RaceWith(player, car);
}

void KeepFirstStat(AccessoryData& accessory) {
    bool hasStat = false;
    for (float* stat : {&accessory.speed, &accessory.acceleration, &accessory.nitro, &accessory.durable}) {
        if (hasStat) *stat = -1;
        hasStat = hasStat || *stat >= 0;
    }
}

void AddAccessory(PlayerData& player, const Shared<AccessoryData>& accessory) {
    KeepFirstStat(*accessory);
    const auto design = ConfigData::GetAccessoryById(accessory->itemId);
    if (design && accessory->Quality == Quality::None) accessory->Quality = design->Quality;
    player.AccessoryDatas.Add(accessory);
}

}  // namespace data::Rules
