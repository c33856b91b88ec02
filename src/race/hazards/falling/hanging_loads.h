#pragma once

#include "engine/effects/particle_system.h"
#include "race/hazards/falling/falling_hazard.h"

namespace race {

/// Rocks a bell that has landed, ever less, while it turns once round and a little more.
class DynamicBellAnimation : public Component {
public:
    DESCRIBED(DynamicBellAnimation);

    void Active(Vector3 groundPos, Vector3 vectorUp);
    /// Where it is, for an event to call.
    void TestActive();

private:
    float liftAmount = 0.1f;
    float tiltAngle = 15;
};

/// A bell that rings as it drops, and wobbles when it lands.
class DynamicBellController : public FallingHazard {
public:
    DESCRIBED(DynamicBellController);

private:
    void WhenDropped() override { PlayOnce(dropSound); }
    void WhenLanded() override;

    Weak<DynamicBellAnimation> dynamicBellAnimation;
    Weak<AudioClip> dropSound;
    Weak<SceneObject> dustVFX;
};

/// A cable car's cabin that throws sparks, and is then blown off its cable.
class KinematicCabinController : public FallingHazard {
public:
    DESCRIBED(KinematicCabinController);

private:
    void WhenCreated() override;
    void WhenArmed() override;
    void WhenDropped() override;
    void WhenLanded() override;

    Weak<AudioClip> dropSound;  ///< At the landing.
    Weak<AudioClip> explosionSound;
    Weak<SceneObject> explosionVFX;
    Weak<SceneObject> dustVFX;
    Weak<SceneObject> electricImpactVFX;
};

/// A container that breaks from a crane's sling.
class ContainerController : public FallingHazard {
public:
    DESCRIBED(ContainerController);

    ContainerController();

    /// Gives each of its materials a random colour, for an event to call.
    void ChangeColor();

private:
    void WhenCreated() override;
    void WhenDropped() override;
    void WhenLanded() override;

    std::vector<Weak<Material>> _materials;
    Weak<SceneObject> _dayKeo;  ///< The sling.
    Weak<ParticleSystem> _smoke;
};

}  // namespace race
