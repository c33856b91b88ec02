#pragma once

#include <initializer_list>
#include <span>
#include <string>
#include <string_view>

#include "engine/content/load_value.h"
#include "engine/core/node.h"
#include "pipeline/layer.h"

namespace pipeline {

/// Lays one map over another: maps under the same key merge, in depth; any other value is replaced.
void Merge(Node& base, const Node& over);

/// The same as `Items`, for changing them in place.
std::span<Node> EditItems(Node& list);

/// Fails on the first key of a map that is not among `known`.
void ExpectKeys(const Node& map, std::initializer_list<std::string_view> known);

/// "file:line".
std::string PlaceText(const Node& node);

}  // namespace pipeline
