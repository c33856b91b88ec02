#pragma once

#include "common/layer.h"
#include "engine/core/global.h"
#include "engine/gui/graphics/image.h"

namespace common::TextureLib {

/// The content downloader stores it here.
inline Weak<Texture>& RimTex() {
    struct Rim : Weak<Texture> {};
    return Global<Rim>();
}

/// Shows a whole texture in place of the image's sprite.
inline void LoadTexture(Weak<Image> image, Weak<Texture> texture) {
    image->SetSprite(nullptr);
    image->SetTexture(texture);
}

}  // namespace common::TextureLib
