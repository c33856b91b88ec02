#pragma once

#include <string>
#include <vector>

#include "pipeline/core/source_tree.h"

namespace pipeline {

/// The ready-made pictures, models, sounds and fonts that replace no entry of the mounted content, and whose keys
/// neither a source nor the code has: they lie in the wrong place, or under the wrong name.
std::vector<std::string> FindIdleFiles(const SourceTree& sources, const SourceTree& code);

}  // namespace pipeline
