#pragma once

#include "common/layer.h"
#include "engine/effects/particle_system.h"

namespace common {

/// Returns a particle system to `Pool` when it has stopped. It must have been taken by that component.
class ParticleReturnPool : public Component {
public:
    DESCRIBED(ParticleReturnPool);

private:
    void WhenCreated() override;

    Weak<ParticleSystem> _ps;
};

}  // namespace common
