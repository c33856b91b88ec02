#pragma once

#include "engine/gui/graphics/image.h"
#include "engine/render/render_texture.h"
#include "menu/layer.h"

namespace menu {

/// For a camera whose picture fills the image: the last texture, or a new one in its place when that no longer has the
/// size of what the image covers on the screen. `scale` is texels to a pixel.
Weak<RenderTexture> FitViewTexture(Weak<Image> image, Weak<RenderTexture> last, float scale = 1);

}  // namespace menu
