/*
 * Applies `DESCRIBE` to `NetworkBehaviour`, whose class body carries the matching `DESCRIBED`.
 */
#include "engine/netplay/network_behaviour.h"

#include "engine/core/describe.h"

namespace engine {

DESCRIBE(NetworkBehaviour);

}  // namespace engine
