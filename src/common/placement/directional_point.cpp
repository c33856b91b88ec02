/*
 * Describes the three stored vectors, from which the directions and rotations are computed.
 */
#include "common/placement/directional_point.h"

#include "engine/core/describe.h"

namespace common {

DESCRIBE(DirectionalPoint, FIELD(Position), FIELD(Tangent), FIELD(Normal));

}  // namespace common
