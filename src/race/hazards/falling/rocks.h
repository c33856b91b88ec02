#pragma once

#include "common/components/game_layers.h"
#include "common/pools/quor_pooled_object.h"
#include "engine/effects/particle_system.h"
#include "engine/physics/rigidbody.h"
#include "race/layer.h"

namespace race {

/// A rock that is held in place until a rockfall releases it.
class LooseRock : public Component {
public:
    DESCRIBED(LooseRock);

    void RockFall();
    /// Releases it, and throws it outwards by an impulse that fades from `force` at the centre to nothing at `radius`.
    void Blast(Vector3 centre, float force, float radius);
    Weak<Rigidbody> Rb() const { return rb; }

protected:
    /// False during a pause too, when the forces of its frames would add up for the next physics step.
    bool IsUnderWay() const;
    bool IsAtRest() const { return Length(rb->Velocity()) <= stopThreshold; }
    void Damp() { rb->SetVelocity(rb->Velocity() * damping); }

    Weak<Rigidbody> rb;

private:
    bool isGravityEnabled = true;
    float damping = 0.95f;  ///< What is left of the velocity after each frame.
    float stopThreshold = 0.1f;
};

/// Drops under extra gravity, and freezes where it comes to rest.
class RockColliderController : public LooseRock {
public:
    DESCRIBED(RockColliderController);

    void WhenCollisionEntered(const Collision& collision) override;

private:
    void EachFrame() override;

    Weak<QuorPooledObject> dustEffect;
    float gravityController = 0;  ///< The extra weight, in kilograms.
    LayerMask _groundLayer = GameLayers::RoadMask;
    bool _hasLanded = false;
};

/// Rolls into a target area and freezes there, or rolls freely.
class RockObstacleController : public LooseRock {
public:
    DESCRIBED(RockObstacleController);

    void WhenCollisionEntered(const Collision& collision) override;

    // Its rockfall sets these.
    Vector3 TargetPosition;
    float Range = 0;
    Weak<SceneObject> Notice;  ///< Goes when the rock has settled.

private:
    void WhenStarted() override;
    void EachFrame() override;
    void Pull(Vector3 toTarget);
    void Settle(bool isInRange);

    Weak<ParticleSystem> _dustEffect;
    bool NoFree = false;        ///< It is pulled to the target area.
    float _dragInRange = 0.5f;  ///< For each metre of depth inside that.
    float _timer = 0;
    bool _isGrounded = false;
};

/// Scenery that falls when an event says so, and raises dust where it lands.
class Rock : public Component {
public:
    DESCRIBED(Rock);

    void ActivePhysics() { SetFalling(true); }
    void WhenCollisionEntered(const Collision& collision) override;

private:
    void WhenCreated() override { SetFalling(false); }
    void SetFalling(bool isFalling);

    Weak<Rigidbody> _rb;
    Weak<QuorPooledObject> _vfx;
    LayerMask _groundLayer = GameLayers::RoadMask;
};

}  // namespace race
