#pragma once

#include "engine/render/material.h"

namespace engine {

/// As `Shader::WarmUp`, for the textures that a material has now: for a thing that may come into view only in the
/// middle of a race.
void WarmUp(Material& material);

}  // namespace engine
