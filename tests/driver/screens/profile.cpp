/*
 * Pairs five profile screens with functions that open them. The profile and car views are built
 * anew from the stores at each opening, so they follow whatever the player has at that moment.
 */
#include "data/records/player/profile.h"

#include "data/display/profile_views.h"
#include "menu/profile/open.h"
#include "net/store/account/player_lookups.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

// Uses the equipped car and the player's whole accessory list. The `true` marks a difference from
// the showroom visit, which passes `false` with another player's car.
void ShowCar() {
    const auto car = DataManagerStatic::CarDataEquip();
    ShowProfileCarDetailLayer(QuorUtils::ProduceProfileCarDetailInput(
        car, DataManagerStatic::PlayerData()->AccessoryDatas, true, DataManagerStatic::NickName()));
}

const ScreenSet profileScreens{
    {LayerType::ProfileLayer, [] { ShowProfileLayer(QuorUtils::GetPlayerProfileData(), nullptr); }},
    {LayerType::ProfileDisplayLayer, [] { ShowProfileDisplayLayer({}); }},
    {LayerType::ProfileCarIntapDetailLayer, ShowCar},
    {LayerType::ProfileChangeNameLayer, [] { ShowProfileChangeName(); }},
    {LayerType::ProfileChangeDescriptionLayer, [] { ShowProfileChangeDescription(); }},
};

}  // namespace
}  // namespace driver
