#pragma once

#include "engine/audio/wav.h"
#include "engine/core/node.h"
#include "pipeline/layer.h"

namespace pipeline {

/// Makes the sound that one recipe of a `.sounds.yaml` file describes; see docs/sound.md. Throws `ContentError`.
Samples Synthesise(const Node& recipe);

}  // namespace pipeline
