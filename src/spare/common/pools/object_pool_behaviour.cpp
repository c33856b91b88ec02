/*
 * Describes the component that empties the pool, without fields or methods.
 */
#include "spare/common/pools/object_pool_behaviour.h"

#include "engine/core/describe.h"

namespace common {

DESCRIBE(ObjectPoolBehaviour);

}  // namespace common
