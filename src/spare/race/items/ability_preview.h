#pragma once

#include "engine/scene/component.h"
#include "race/basics/ability.h"

namespace race {

/// A developer's way to give the player's car any item at any level.
class AbilityPreview : public Component {
public:
    DESCRIBED(AbilityPreview);

    /// Gives it `PreviewType` at `PreviewLevel`, with the roll.
    void PreviewItem();
    void Test(Ability::Identity type, int level);
    void UseAbility();

    Ability::Identity PreviewType{};
    int PreviewLevel = 0;
};

}  // namespace race
