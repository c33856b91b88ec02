#pragma once

#include <string>
#include <string_view>

#include "engine/core/class_info.h"
#include "engine/core/node.h"
#include "pipeline/layer.h"

namespace pipeline {

/// Adds the component if need be, and gives it the field unless that is written already.
void SetDefault(Node& object, std::string_view component, const std::string& field, Node value);
void SetDefault(Node& object, std::string_view component, const std::string& field, const char* text);

/// The key of the object's first component of that class or one derived from it; empty when it has none.
std::string FindComponentKey(const Node& object, const ClassInfo& base);

}  // namespace pipeline
