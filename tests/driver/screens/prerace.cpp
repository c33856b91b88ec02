#include "menu/campaign/open.h"
#include "menu/shell/open.h"
#include "net/store/garage/cars.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

const ScreenSet preRaceScreens{
    {LayerType::MainPvPLayer, [] { ShowMainPvpLayer(); }},
    {LayerType::EnergyLayer, [] { ShowEnergyLayer(); }},
    {LayerType::PopupReadyToRaceLayer, [] { ShowPopupReadyToRace(); }},
    {LayerType::PopupSatisfyPayload, [] { ShowPopupSatisfyPayloadLayer(DataManagerStatic::CarDataEquip(), {}); }},
};

}  // namespace
}  // namespace driver
