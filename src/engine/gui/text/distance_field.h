#pragma once

#include "engine/gui/text/font_face.h"

namespace engine {

/// Turns coverage into the distance from the glyph's edge, which stays sharp at any scale. The result is `spread`
/// pixels larger on each side. 128 is the edge, 255 is `spread` pixels inside and 0 as far outside.
GlyphBitmap ToDistanceField(const GlyphBitmap& glyph, int spread);

}  // namespace engine
