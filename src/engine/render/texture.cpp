/*
 * Keeps a texture's pixels in memory and notes which rows are yet to be sent to the graphics
 * device, as one range with an exclusive end.
 */
#include "engine/render/texture.h"

#include <algorithm>

#include "engine/core/describe.h"

namespace engine {

DESCRIBE_ENUM(TextureFilter, Nearest, Linear, Mipmapped);
DESCRIBE_ENUM(TextureWrap, Clamp, Repeat);
DESCRIBE(Texture, FIELD(Filter), FIELD(Wrap));

Weak<Texture> Texture::Create(Picture pixels) {
    const auto texture = Asset::Create<Texture>();
    texture->SetPixels(std::move(pixels));
    return texture;
}

void Texture::SetPixels(Picture pixels) {
    _pixels = std::move(pixels);
    _firstStaleRow = 0;
    _endOfStaleRows = _pixels.Height();
}

void Texture::UpdatePixels(int x, int y, int width, int height, std::span<const std::uint8_t> pixels) {
    if (width <= 0 || height <= 0) return;

    _pixels.Paste(x, y, width, height, pixels);
    // Equal bounds mean nothing is stale. Updates of rows 2 to 4 and then 8 to 9 leave 2 up to 10,
    // the rows between included.
    _firstStaleRow = _firstStaleRow == _endOfStaleRows ? y : std::min(_firstStaleRow, y);
    _endOfStaleRows = std::max(_endOfStaleRows, y + height);
}

}  // namespace engine
