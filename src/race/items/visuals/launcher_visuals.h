#pragma once

#include "race/items/item_tuning.h"
#include "race/items/visuals/ability_visual.h"

namespace race {

/// The rocket launcher. Each use tells the car which loaded rocket leaves.
class RocketAbilityVisual : public AbilityVisual {
public:
    DESCRIBED(RocketAbilityVisual);

    RocketAbilityVisual() : AbilityVisual(Ability::Identity::Rocket) {}

    void ResetAbilityModel() override;
    void SetupAbilityPos(int index) override;

private:
    void WriteTuning(Blackboard& data) const override;

    ByLevel<RocketVisualAttributes> _rocketVisualAttributesByLevel;
    Weak<Transform> _rocketTranLowLv;
    std::vector<Weak<Transform>> _rocketTransLvMax;
};

/// The bazooka, which fires its shells in turn and reloads. It keeps the player's aim marker on while the car can aim.
class BazookaAbilityVisual : public AbilityVisual {
public:
    DESCRIBED(BazookaAbilityVisual);

    BazookaAbilityVisual() : AbilityVisual(Ability::Identity::Bazooka) {}

    void SetLevel(int level) override;
    void ResetAbilityModel() override;
    void SetupAbilityPos(int index) override;

private:
    void WriteTuning(Blackboard& data) const override;
    void Tick(float dt) override;

    ByLevel<BzkRocketVisualAttributes> _bzkrocketVisualAttributesByLevel;
    // What has a finish of its own, apart from the rest of the model.
    ByLevel<Weak<Material>> _abilityMaterialTargetByLevel;
    std::vector<Weak<MeshRenderer>> _renderersTarget;
    std::vector<Weak<SceneObject>> _bazookaTransLowLv;
    std::vector<Weak<SceneObject>> _bazookaTransLvMax;
    int currentSpawnIndex = 0;
};

}  // namespace race
