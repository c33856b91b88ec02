#pragma once

#include <set>
#include <string>

#include "pipeline/core/check.h"
#include "pipeline/core/faults.h"
#include "pipeline/core/source_tree.h"
#include "pipeline/layer.h"

namespace pipeline {

/// The types that `spare/` describes, which the players' game is built without. Notes a fault for each component among
/// them that `check` has come across.
std::set<std::string, std::less<>> CheckSpareCode(const SourceTree& code, const ContentCheck& check, Faults& faults);

}  // namespace pipeline
