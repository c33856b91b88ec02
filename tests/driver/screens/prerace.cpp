#include "data/config/car_queries.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car.h"
#include "data/records/race/entrance_requirement.h"
#include "data/records/race/race_level.h"
#include "menu/campaign/open.h"
#include "menu/campaign/power/power_advice.h"
#include "menu/shell/open.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/accessory_operations.h"
#include "net/store/garage/cars.h"
#include "services/user/user_data.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

/// With the best of its parts fitted, a car of the maximum level gets the advice to draw better ones.
void AdviseOnPower() {
    const auto car = DataManagerStatic::CarDataEquip();
    car->Level = ConfigData::GetCarById(car->Id)->LevelMaxUpgrade();
    while (const auto better = PowerAdvice::FirstImprovement(*car).Accessory) {
        const auto worn =
            DataManagerStatic::GetAccessoryCarEquip(car->InstanceID, PowerAdvice::FirstImprovement(*car).Type);
        DataManagerStatic::OnEquipAccessorySuccess(better->instanceId, worn ? worn->instanceId : "", car->InstanceID);
    }
    UserData::SetMapSelectedOnSectionIndex(0);
    UserData::SetLevelSelectedOnSection(0);
    UserData::RaceData()->EntranceRequirement = New<EntranceRequirement>({.Power = 2'000});
    ShowPopupSatisfyPowerLayer();
}

const ScreenSet preRaceScreens{
    {LayerType::MainPvPLayer, [] { ShowMainPvpLayer(); }},
    {LayerType::EnergyLayer, [] { ShowEnergyLayer(); }},
    {LayerType::PopupReadyToRaceLayer, [] { ShowPopupReadyToRace(); }},
    {LayerType::PopupSatisfyPowerLayer, AdviseOnPower},
    {LayerType::PopupSatisfyPayload, [] { ShowPopupSatisfyPayloadLayer(DataManagerStatic::CarDataEquip(), {}); }},
};

}  // namespace
}  // namespace driver
