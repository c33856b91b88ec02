#pragma once

#include <string_view>

#include "engine/math/color.h"
#include "engine/render/camera.h"
#include "engine/render/sprite.h"
#include "engine/render/texture.h"
#include "race/layer.h"

namespace race {

/// What these make lives until it is destroyed.
namespace TextureUtility {

/// Draws the camera once with that backdrop, which it keeps. Its target is as it was afterwards.
Weak<Texture> GetScreenShotTexture(Camera& camera, int width, int height, Backdrop clearFlags, Color backgroundColor,
                                   int antiAliasing);

/// From a PNG or JPEG file in Base64, at the picture's own size. Throws `FormatError` for anything else.
Weak<Sprite> StringToSprite(std::string_view base64);

}  // namespace TextureUtility

}  // namespace race
