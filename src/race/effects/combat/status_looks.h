#pragma once

#include <vector>

#include "common/loops/game_loop.h"
#include "engine/effects/particle_system.h"
#include "engine/render/mesh.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"
#include "race/effects/base_car_effect.h"
#include "race/layer.h"

namespace race {

struct LightningSilentEffectInfo {
    DESCRIBED(LightningSilentEffectInfo);

    int level = 0;
    Weak<SceneObject> effect;
};

/// Lightning in the shape of a car: a shell, and sparks that leave its surface.
class ThunderBoltSilentEffect : public Component {
public:
    DESCRIBED(ThunderBoltSilentEffect);

    void Setup(Weak<Mesh> mesh);

private:
    Weak<MeshRenderer> _shell;
    Weak<ParticleSystem> _particleSystem;
};

/// What a car that a storm has caught looks like, by the storm's level.
class LightningSilentEffect : public BaseCarEffect {
public:
    DESCRIBED(LightningSilentEffect);

    /// A level that is not listed does nothing.
    void SetActive(bool active, int level);
    void SetActiveAll(bool isActive);
    /// Gives the car's shape to every `ThunderBoltSilentEffect` below it.
    void SetupMeshEffect();

private:
    void WhenCreated() override;

    std::vector<LightningSilentEffectInfo> _lightningSilentEffectInfos;
};

/// Shows an object while a racing car cannot steer.
class StunEffect : public BaseCarEffect, public INode {
public:
    DESCRIBED(StunEffect);

    void Process(float dt) override;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    Weak<SceneObject> StunVfx;
};

}  // namespace race
