#pragma once

#include "engine/scene/component.h"
#include "race/basics/ability.h"

namespace race {

class VehicleAbility;

/// A developer's way to give the player's car any item at any level.
class AbilityPreview : public Component {
public:
    DESCRIBED(AbilityPreview);

    /// Gives it `PreviewType` at `PreviewLevel`, with the roll.
    void PreviewItem();
    /// The same for the car that `_ability` belongs to, if content names one.
    void Preview();
    void Test(Ability::Identity type, int level);
    void UseAbility();

    Ability::Identity PreviewType{};
    int PreviewLevel = 0;

private:
    Weak<VehicleAbility> _ability;
};

}  // namespace race
