#pragma once

#include "engine/core/node.h"
#include "pipeline/sounds/mixdown.h"

namespace pipeline {

/// Plays the `tracks` of a recipe at its `tempo` onto `mix`. Returns the length in frames, without what rings on.
int PlayTracks(const Node& recipe, Mixdown& mix);

}  // namespace pipeline
