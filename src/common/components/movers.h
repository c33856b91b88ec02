#pragma once

#include "common/layer.h"
#include "engine/physics/rigidbody.h"

namespace common {

enum class MoveSpace { World, Self };
DESCRIBED_ENUM(MoveSpace);

}  // namespace common
