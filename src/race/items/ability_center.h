#pragma once

#include "common/components/singleton.h"
#include "race/items/item_rates.h"

namespace engine {
class Sprite;
}  // namespace engine

namespace race {

class AbilityVisual;
class Attachment;

/// The race scene's catalogue of the items: the templates and the icon of each, and their odds.
class AbilityCenter : public MonoSingleton<AbilityCenter> {
public:
    DESCRIBED(AbilityCenter);

    /// From the pool, with its level set. It goes back by itself when it has closed.
    Weak<AbilityVisual> GetVisual(const Ability& ability) const;
    /// The template of what a use attaches.
    Weak<Attachment> GetAttachment(const Ability& ability) const { return _attachmentByAbilityType[ability.Id]; }
    /// The shield's for one that has none.
    Weak<Sprite> GetSprite(const Ability& ability) const;

    const auto& VisualByAbilityType() const { return _visualByAbilityType; }
    const auto& AttachmentByAbilityType() const { return _attachmentByAbilityType; }
    const auto& SpriteByAbilityType() const { return _spriteByAbilityType; }
    Weak<race::ItemRatePvp> ItemRatePvp() const { return _itemRatePvp; }

    Dictionary<int, ItemOdds> ItemRatioNormalMode;  ///< The campaign's odds by rank, 0 being the leader.

private:
    Dictionary<Ability::Identity, Weak<AbilityVisual>> _visualByAbilityType;
    Dictionary<Ability::Identity, Weak<Attachment>> _attachmentByAbilityType;
    Dictionary<Ability::Identity, Weak<Sprite>> _spriteByAbilityType;
    Weak<race::ItemRatePvp> _itemRatePvp;
};

}  // namespace race
