#pragma once

#include "engine/effects/particle_system.h"
#include "engine/physics/collision.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/component.h"
#include "race/layer.h"

namespace race {

/// Throws sparks where a fast body scrapes along something.
class FrictionEffectController : public Component {
public:
    DESCRIBED(FrictionEffectController);

    void WhenCollisionEntered(const Collision& collision) override { WhileColliding(collision); }
    void WhileColliding(const Collision& collision) override;

private:
    Weak<ParticleSystem> _sparkPrefab;  ///< It must return itself to the pool.
    Weak<Rigidbody> _rb;
};

}  // namespace race
