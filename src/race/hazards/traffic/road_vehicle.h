#pragma once

#include <vector>

#include "common/loops/game_loop.h"
#include "engine/animation/animator.h"
#include "engine/effects/particle_system.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "race/basics/interaction.h"
#include "race/track/race_path.h"
#include "race/track/travelling_obstacle.h"

namespace race {

/// Only a dynamic vehicle plays animations.
enum class BotInteract { Kinematic, Dynamic };
DESCRIBED_ENUM(BotInteract);

/// A vehicle on the track that takes no part in the race: its model, hidden until its lap, and how that takes a knock.
/// It is moved by its transform, and does nothing to a car; a reactor on its collider does.
class RoadVehicle : public Component, public INode, public IInteractable, public ITravellingObstacle {
public:
    DESCRIBED(RoadVehicle);

protected:
    void SetupModelCar(bool isActive);
    /// Switches it off, with whatever has come off it.
    virtual void HideObstacle();
    /// After a touch, if it is one that goes then.
    void HideAfterTime();

    void PlayAnimation(VehicleAnimation anim) const;
    /// Whatever its type.
    void CrossFadeTo(VehicleAnimation anim) const;
    /// The animation and the sparks of a knock, which also stops the body's swinging.
    void ShowImpact();
    /// Lets the hinged body, if there is one, swing on the chassis.
    void ReleaseBody();

    Weak<Animator> _animator;
    Weak<Rigidbody> _rbBody;  ///< The hinged body.

private:
    bool _useTimeToHide = false;
    float _timeToHide = 10;
    Weak<SceneObject> _modelCar;
    std::vector<Weak<Collider>> _collider;
    BotInteract _type = BotInteract::Kinematic;
    Weak<ParticleSystem> _particle;
    Weak<Rigidbody> _rbCar;  ///< The chassis.
};

}  // namespace race
