/*
 * Shows the details of combat item 3 at level 4, made here and not taken from the player.
 */
#include "menu/shared/items/abilities/popup_skill_info.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

const ScreenSet itemScreens{
    {LayerType::PopupDetailSkillAndItem,
     [] { menu::OnShowCombatItemInfo(New<CombatItemLevel>({.CombatItemId = 3, .Level = 4}), true); }},
};

}  // namespace
}  // namespace driver
