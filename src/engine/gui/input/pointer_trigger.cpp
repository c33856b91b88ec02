#include "engine/gui/input/pointer_trigger.h"

#include "engine/core/describe.h"

namespace engine {

DESCRIBE(PointerTrigger, FIELD(OnDown), FIELD(OnUp), FIELD(OnClick), FIELD(OnEnter), FIELD(OnExit));

}  // namespace engine
