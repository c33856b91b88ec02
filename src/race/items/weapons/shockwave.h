#pragma once

#include <vector>

#include "engine/math/vector.h"
#include "engine/scene/layers.h"
#include "race/basics/interaction.h"
#include "race/loop/game_core.h"
#include "race/vehicle/attachments/attachment.h"

namespace engine {
class ParticleSystem;
}  // namespace engine

namespace race {

class ShockWaveAttachment;
class ShockWaveConfig;

struct ShockWaveEffectInfo {
    DESCRIBED(ShockWaveEffectInfo);

    Weak<ParticleSystem> rippleParticle;  ///< Inactive.
    bool hasEffectCrack = false;
};

/// Shows a shockwave: a ripple, and at some levels a crack in the road.
class ShockWaveItemController : public Component {
public:
    DESCRIBED(ShockWaveItemController);

    void Play(int level, float radius);
    void Stop();

private:
    void SpawnCrack(float radius) const;

    Weak<Transform> _parentEffect;                               ///< Is scaled to the radius.
    Dictionary<int, ShockWaveEffectInfo> _shockWaveEffectInfos;  ///< From that level on.
    Weak<SceneObject> _crack;
    float _timeDelayPlayCrackEff = 0;
    float _sizeOneRadiusCrack = 1;
    Vector3 _offsetCrack;
    Weak<ParticleSystem> _rippleParticle;
};

/// Strikes everything around the car shortly after it starts, one collider a step.
class ShockWaveSpawner : public UniqueAttachment,
                         public ICore,
                         public IMultiplayerInteractable,
                         public IPositiveAttachment,
                         public IAttackAttachment {
public:
    DESCRIBED(ShockWaveSpawner);

    std::string_view Code() const override { return "Shock wave spawner"; }
    void MultiplayerInteract(Weak<BaseCarController> vehicle) override;
    void TickUpdate(float dt) override;

private:
    void WhenEnabled() override;
    void LateInFrame() override;
    void WhenDisabled() override;
    void Applying(const Collider& collider);

    Weak<ShockWaveConfig> _config;
    Weak<ShockWaveAttachment> _hitAttachment;
    Weak<ShockWaveItemController> _itemController;
    LayerMask shockWaveTarget;

    std::vector<Weak<Collider>> Results;
    std::vector<Weak<BaseCarController>> _excludedTarget;
    std::size_t _handled = 0;
    float _activeRadius = 0;
    float _timer = 0;
    bool _isStartApply = false;
};

}  // namespace race
