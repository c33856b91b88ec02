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

}  // namespace pipeline
