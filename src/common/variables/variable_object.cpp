/*
 * Describes the four basic variable types to content, each with its note, its value and `SetValue`
 * as a method.
 */
#include "common/variables/variable_object.h"

#include "engine/core/describe.h"

namespace common {

DESCRIBE(BooleanVariable, FIELD(DeveloperDescription), FIELD(_value), METHOD(SetValue));
DESCRIBE(IntegerVariable, FIELD(DeveloperDescription), FIELD(_value), METHOD(SetValue));
DESCRIBE(FloatVariable, FIELD(DeveloperDescription), FIELD(_value), METHOD(SetValue));
DESCRIBE(StringVariable, FIELD(DeveloperDescription), FIELD(_value), METHOD(SetValue));

}  // namespace common
