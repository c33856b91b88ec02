#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car.h"
#include "data/records/player/player_data.h"
#include "data/records/race/entrance_requirement.h"
#include "data/records/race/race_level.h"
#include "menu/campaign/open.h"
#include "menu/shell/open.h"
#include "menu/stand/events.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "services/user/user_data.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

/// The player's only car has the maximum level and no parts that fit it, and the map asks for another, which is on
/// sale.
void AdviseOnPower() {
    const auto car = DataManagerStatic::CarDataEquip();
    car->Level = ConfigData::GetCarById(car->Id)->LevelMaxUpgrade();
    DataManagerStatic::PlayerData()->CarDatas = {car};
    DataManagerStatic::PlayerData()->AccessoryDatas.RemoveAll(
        [&](const auto& part) { return ConfigData::GetAccessoryById(part->itemId)->CarId == car->Id; });
    DataManagerStatic::UpdateListAccessoryData();
    UserData::SelectStage({1, 0});
    UserData::RaceData()->EntranceRequirement = New<EntranceRequirement>({.Power = 2'000});
    ShowPopupSatisfyPowerLayer();
}

void ShowHome() {
    EventManager::ActiveGaraCarContainer.Raise(true);  // The showroom's screens put the car away, as if in their scene.
    ShowMainPvpLayer();
}

const ScreenSet preRaceScreens{
    {LayerType::MainPvPLayer, ShowHome},
    {LayerType::EnergyLayer, [] { ShowEnergyLayer(); }},
    {LayerType::PopupReadyToRaceLayer, [] { ShowPopupReadyToRace(); }},
    {LayerType::PopupSatisfyPowerLayer, AdviseOnPower},
    {LayerType::PopupSatisfyPayload, [] { ShowPopupSatisfyPayloadLayer(DataManagerStatic::CarDataEquip(), {}); }},
};

}  // namespace
}  // namespace driver
