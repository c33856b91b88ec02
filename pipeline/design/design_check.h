#pragma once

#include "pipeline/core/faults.h"
#include "pipeline/core/source_tree.h"

namespace pipeline {

/// Looks up whatever the design files name: an id in its table, a text among the terms, a scene, a model or a picture
/// in the mounted content. Each thing that is not there is a fault, with the file and line that ask for it.
void CheckDesign(const SourceTree& sources, Faults& faults);

}  // namespace pipeline
