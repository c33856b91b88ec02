#pragma once

#include "race/vehicle/attachments/attachment.h"
#include "spare/common/pools/pooling_object.h"

namespace engine {
class ParticleSystem;
}  // namespace engine

namespace race {

class FlipRocketAttachment;

/// A blast that returns to its own pool when its particles have stopped.
class Explosion : public PoolingObject<Explosion> {
public:
    DESCRIBED(Explosion);

    void Play();

private:
    void WhenCreated() override;

    Weak<ParticleSystem> _particle;
};

/// A simple missile, which turns at a fixed rate. Its target is flipped when it arrives, or else when its time is up.
class HomingMissile : public PoolingObject<HomingMissile> {
public:
    DESCRIBED(HomingMissile);

    Weak<Transform> target;
    float speed = 25;
    float rotationSpeed = 180;
    float detonationDistance = 1;

private:
    void WhenEnabled() override { _timer = _lifeTime; }
    void EachFrame() override;
    /// Whether it has arrived.
    bool Chase(float dt) const;
    void Explode();

    float _lifeTime = 5;
    Weak<Explosion> _explosion;
    Weak<FlipRocketAttachment> flipRocketAttachment;
    float _timer = 0;
};

/// Sends a missile up from its car, at the nearest other one.
class MissileLauncher : public Attachment, public IPositiveAttachment {
public:
    DESCRIBED(MissileLauncher);

private:
    void WhenEnabled() override;

    Weak<HomingMissile> _missile;
};

}  // namespace race
