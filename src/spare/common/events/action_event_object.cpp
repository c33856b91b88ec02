#include "spare/common/events/action_event_object.h"

#include "engine/core/describe.h"

namespace common {

DESCRIBE(ActionEventObject, METHOD(Raise));

}  // namespace common
