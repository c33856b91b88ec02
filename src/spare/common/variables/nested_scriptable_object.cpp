#include "spare/common/variables/nested_scriptable_object.h"

#include "engine/core/describe.h"

namespace common {

DESCRIBE(NestedScriptableObject, FIELD(Attributes));

}  // namespace common
