/*
 * Declares a variable asset for a 2D vector, with its value access inherited.
 */
#pragma once

#include "common/variables/variable_object.h"
#include "engine/math/vector.h"

namespace common {

class Vector2Variable : public VariableObject<Vector2> {
public:
    DESCRIBED(Vector2Variable);
};

}  // namespace common
