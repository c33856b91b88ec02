/*
 * Subscribes once, at creation, so each stop of _ps hands it back to Pool.
 */
#include "common/pools/particle_return_pool.h"

#include "common/pools/pool.h"
#include "engine/core/describe.h"

namespace common {

DESCRIBE(ParticleReturnPool, FIELD(_ps));

void ParticleReturnPool::WhenCreated() {
    _ps->OnStopped += Bind(this, [this] { Pool::ReturnToPool(_ps); });
}

}  // namespace common
