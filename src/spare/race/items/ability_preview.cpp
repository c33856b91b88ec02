#include "spare/race/items/ability_preview.h"

#include "engine/core/describe.h"
#include "race/items/ability_core.h"
#include "race/items/vehicle_ability.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(AbilityPreview, FIELD(PreviewType), FIELD(PreviewLevel), FIELD(_ability).Optional(), METHOD(PreviewItem),
         METHOD(Preview), METHOD(Test), METHOD(UseAbility));

void AbilityPreview::PreviewItem() {
    Player::CurrentCar()->CarAbilityControl->RecieveBoxItem(New<Ability>(PreviewType, PreviewLevel));
}

void AbilityPreview::Preview() {
    if (_ability) _ability->RecieveBoxItem(New<Ability>(PreviewType, PreviewLevel));
}

void AbilityPreview::Test(Ability::Identity type, int level) {
    PreviewType = type;
    PreviewLevel = Math::Clamp(level, 0, AbilityCore::MaxLevel);
    PreviewItem();
}

void AbilityPreview::UseAbility() {
    Player::CurrentCar()->CarAbilityControl->UseAbility();
}

}  // namespace race
