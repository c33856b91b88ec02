#include "spare/engine/render/texture_packing.h"

#include <algorithm>

#include "engine/render/encoded_texture.h"
#include "engine/render/sheet.h"

namespace engine {

namespace {

Picture PixelsOf(Weak<Texture> texture) {
    const auto encoded = texture.As<EncodedTexture>();
    return encoded ? encoded->Decode() : texture->Pixels();
}

}  // namespace

PackedTextures PackTextures(std::span<const Weak<Texture>> textures, int side, int spacing) {
    std::vector<Picture> pictures;
    for (const auto& texture : textures) pictures.push_back(PixelsOf(texture));
    const SheetLimits limits{.MaxSide = side, .Gutter = (spacing + 1) / 2};
    const auto isSmall = [](const Picture& picture) { return std::max(picture.Width(), picture.Height()) <= 1; };
    while (!Sheet::Fits(pictures, limits) && !std::ranges::all_of(pictures, isSmall)) {
        for (Picture& picture : pictures) picture = picture.Halved();
    }

    const Sheet sheet = Sheet::Pack(pictures, limits);
    Picture whole(side, side);
    whole.Paste(0, 0, sheet.Pixels.Width(), sheet.Pixels.Height(), sheet.Pixels.Data());
    PackedTextures packed{.Whole = Texture::Create(std::move(whole))};
    for (std::size_t index = 0; index < pictures.size(); ++index) {
        const auto [x, y] = sheet.Corners[index];
        const Vector2 corner(x, y);
        const Vector2 size(pictures[index].Width(), pictures[index].Height());
        const auto scale = 1 / static_cast<float>(side);
        packed.Areas.push_back(Rect::FromMinMax(corner * scale, (corner + size) * scale));
    }
    return packed;
}

}  // namespace engine
