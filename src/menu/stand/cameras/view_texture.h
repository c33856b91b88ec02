#pragma once

#include "engine/gui/graphics/image.h"
#include "engine/render/render_texture.h"
#include "menu/layer.h"

namespace menu {

/// The size of a camera's picture that fills the image. `scale` is texels to a pixel of the screen; a very fine screen
/// gets fewer.
Vector2 ViewSizeOf(Weak<Image> image, float scale = 1);

/// With edges as smooth as the player's settings want them.
Weak<RenderTexture> NewViewTexture(Vector2 size);

/// The last texture, or a new one in its place when that no longer has the size of what the image covers on the screen.
Weak<RenderTexture> FitViewTexture(Weak<Image> image, Weak<RenderTexture> last);

}  // namespace menu
