/*
 * Finds an item's visual or icon by its identity, taking the visual from a pool.
 */
#include "race/items/ability_center.h"

#include "common/pools/pool.h"
#include "engine/core/describe.h"
#include "engine/render/sprite.h"
#include "race/items/visuals/ability_visual.h"
#include "race/vehicle/attachments/attachment.h"

namespace race {

DESCRIBE(AbilityCenter, FIELD(_visualByAbilityType), FIELD(_attachmentByAbilityType), FIELD(_spriteByAbilityType),
         FIELD(ItemRatioNormalMode), FIELD(_itemRatePvp));

Weak<AbilityVisual> AbilityCenter::GetVisual(const Ability& ability) const {
    const auto visual = Pool::GetFromPool(_visualByAbilityType[ability.Id]);
    // A pooled visual may still carry the level of its last use, so the level is set each time.
    visual->SetLevel(ability.Level);
    return visual;
}

Weak<Sprite> AbilityCenter::GetSprite(const Ability& ability) const {
    // The shield's own lookup has a default too, so a catalogue without either icon gives no
    // sprite.
    return _spriteByAbilityType.GetOrDefault(ability.Id, _spriteByAbilityType.GetOrDefault(Ability::Identity::Shield));
}

}  // namespace race
