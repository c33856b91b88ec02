#include "spare/common/console/debug_controller.h"

#include "engine/core/describe.h"

namespace common {

DESCRIBE(DebugController);

}  // namespace common
