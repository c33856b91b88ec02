#pragma once

#include "engine/core/node.h"
#include "engine/render/models/model_data.h"
#include "pipeline/layer.h"

namespace pipeline {

/// Clouds and distant ranges, painted from back to front on a ring that stays around the camera. A vertex's alpha is
/// how much of its colour shows through the haze.
ModelData BuildSkyline(const Node& layers);

}  // namespace pipeline
