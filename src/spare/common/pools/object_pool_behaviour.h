#pragma once

#include "common/layer.h"
#include "common/pools/pool.h"
#include "engine/scene/component.h"

namespace common {

/// Empties `Pool` when it is destroyed.
class ObjectPoolBehaviour : public Component {
public:
    DESCRIBED(ObjectPoolBehaviour);

private:
    void WhenDestroyed() override { Pool::Clear(); }
};

}  // namespace common
