/*
 * Opens another player's showroom and the detail view of one of its cars. SomebodysShowRoom makes
 * an owner and a showroom that belong together: the slots and earnings refer to the owner's cars
 * by instance id, and both carry the same account id. ShowDressedCar takes a car from the same
 * data and fits it with made-up parts. Nothing is written to the stores.
 */
#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/display/profile_views.h"
#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car.h"
#include "data/rules/cars/new_car.h"
#include "data/rules/showroom/points.h"
#include "menu/showroom/open.h"
#include "net/store/player.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

/// With cars of every quality, of which the last has earned the most.
ShowRoomPanelLoadData SomebodysShowRoom() {
    const auto owner = New<PlayerData>(
        {.NickName = "HairpinHanna", .Level = 17, .AvatarId = 3, .BorderId = 2, .RegionID = 3, .AccountId = "hanna"});
    const auto showRoom =
        New<ShowRoomData>({.AccountID = "hanna", .Level = 3, .OpenShowRoomDay = DateTime(2026, 3, 14)});
    int slot = 0;
    for (const int design : {101, 202, 302, 203, 303}) {
        // Slots 0 to 4 give the values 1, 2, 3, 4 and 4, as min stops the last one from going past
        // 4.
        const auto quality = static_cast<Quality>(std::min(1 + slot, 4));
        // The design number as text serves as instance id, for example "202". This keeps the ids
        // distinct as long as no design is listed twice.
        const auto car = CarHelper::CreateCarData(*ConfigData::GetCarById(design), quality, std::to_string(design));
        car->Level = 2 + slot;
        owner->CarDatas.Add(car);
        showRoom->ShowRoomCarSlots.Add(New<ShowRoomSlot>(
            {.Id = slot,
             .State = ShowRoomSlotState::Actived,
             .Data = New<ShowRoomItemData>({.Type = ShowRoomItemType::Car, .InstanceId = car->InstanceID})}));
        // Steps the slot after its other uses in the loop, so the first car earns 3970 × 1 and the
        // fifth 3970 × 5 = 19'850.
        showRoom->EarnCoinByItems.Add(New<ShowRoomEarnCoin>({car->InstanceID, 3970 * ++slot}));
    }
    // Worked out after the loop, because the car points depend on the finished slots and the
    // owner's full list of cars.
    showRoom->ShowRoomPoint =
        New<ShowRoomPoint>({Rules::ShowRoomLevelPoint(showRoom->Level),
                            Rules::ShowRoomCarPoint(showRoom->ShowRoomCarSlots, owner->CarDatas), 0});
    return {showRoom, owner};
}

/// Shows a car in good parts, each with another roll.
void ShowDressedCar() {
    const auto [showRoom, owner] = SomebodysShowRoom();
    // The second car, which is design 202 at level 3.
    const auto car = owner->CarDatas[1];
    auto parts = List<Shared<AccessoryData>>::New();
    for (const auto& design : ConfigData::GetCarAllAccessories(car->Id)) {
        // Counts the parts taken so far and not the designs seen, so skipped designs leave no
        // gaps: the Epic parts get 0, 0.1, 0.2 and so on.
        const float roll = 0.1f * static_cast<float>(parts.Count());
        if (design->Quality != Quality::Epic) continue;
        parts.Add(New<AccessoryData>(
            {.itemId = design->Id, .speed = roll, .acceleration = roll, .durable = roll, .nitro = roll}));
    }
    ShowShowRoomCarProfileLayer(QuorUtils::ProduceProfileCarDetailInput(car, parts, false, owner->NickName));
}

const ScreenSet visitScreens{
    {LayerType::ShowRoomCarProfileLayer, ShowDressedCar},
    {LayerType::ShowRoomProfileLayer, [] { ShowShowRoomProfileLayer(SomebodysShowRoom()); }},
};

}  // namespace
}  // namespace driver
