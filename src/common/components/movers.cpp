#include "common/components/movers.h"

#include "engine/core/describe.h"

namespace common {

DESCRIBE_ENUM(MoveSpace, World, Self);

}  // namespace common
