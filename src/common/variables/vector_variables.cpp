/*
 * Describes the fields of the 2D vector variable, without `SetValue`.
 */
#include "common/variables/vector_variables.h"

#include "engine/core/describe.h"

namespace common {

DESCRIBE(Vector2Variable, FIELD(DeveloperDescription), FIELD(_value));

}  // namespace common
