#pragma once

#include <string_view>

#include "engine/render/picture.h"
#include "pipeline/layer.h"

namespace pipeline {

/// Draws an SVG document as large as fits the picture, in its middle. Throws `FormatError` when it is not one.
Picture PaintSvg(std::string_view document, int width, int height);

}  // namespace pipeline
