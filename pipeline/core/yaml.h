#pragma once

#include <string>
#include <string_view>

#include "engine/core/node.h"
#include "pipeline/layer.h"

namespace pipeline {

/// Reads one YAML document; `file` is the name that its nodes and errors carry. Throws `ContentError`, also for a key
/// that a map has twice.
Node ParseYaml(std::string_view text, std::string file);

/// A node on one line, in YAML's flow style.
std::string FlowText(const Node& node);
/// The same with each map of a list, such as each child of an object, on an indented line of its own.
std::string OutlineText(const Node& node);

}  // namespace pipeline
