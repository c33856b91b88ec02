#pragma once

#include "common/variables/variable_object.h"
#include "engine/core/node.h"

namespace common {

/// A number, or the key of a `FloatVariable`.
void ReadContent(const Node& node, VariableReference<float>& reference);

}  // namespace common
