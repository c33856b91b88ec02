#pragma once

#include <span>
#include <vector>

#include "engine/math/rect.h"
#include "engine/render/texture.h"

namespace engine {

struct PackedTextures {
    Weak<Texture> Whole;      ///< It lives until it is destroyed.
    std::vector<Rect> Areas;  ///< Where each texture now is, in the uv of the whole.
};

/// Puts textures side by side on one of `side` by `side` pixels, with `spacing` pixels between them. They are halved in
/// size until they fit. A render texture has no pixels to pack.
PackedTextures PackTextures(std::span<const Weak<Texture>> textures, int side, int spacing);

}  // namespace engine
