/*
 * Packs the distance fields of glyphs into texture pages, from left to right on shelves that stack
 * upwards. A glyph is rendered and placed on its first request and served from the map afterwards.
 */
#include "engine/gui/text/glyph_atlas.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/gui/text/distance_field.h"

namespace engine {

// The entry is made before rendering, so a blank or damaged glyph keeps an empty one and is not
// tried again.
const AtlasGlyph& GlyphAtlas::Get(const FontFace& face, std::uint32_t glyph) {
    const auto [entry, isNew] = _glyphs.try_emplace({face.GetIdentity().Number(), glyph});
    if (isNew) {
        Guarded("Font", [&] {
            const GlyphBitmap bitmap = face.Render(glyph);
            if (!bitmap.Coverage.empty()) entry->second = Add(ToDistanceField(bitmap, Spread));
        });
    }
    return entry->second;
}

AtlasGlyph GlyphAtlas::Add(const GlyphBitmap& field) {
    // This may move `_x` and `_shelfBottom`, so it comes before they are read.
    MakeRoom(field.Width, field.Height);
    for (int row = 0; row < field.Height; ++row) {
        const auto pixels = std::span(field.Coverage).subspan(row * field.Width, field.Width);
        // The field begins with its top row but the page counts upwards: at height 50 on shelf 0,
        // row 0 lands at 49.
        _page->UpdatePixels(_x, _shelfBottom + field.Height - 1 - row, field.Width, 1, pixels);
    }

    const Vector2 size(field.Width, field.Height);
    const Vector2 place(_x, _shelfBottom);
    const Vector2 corner(field.Left, field.Top - field.Height);
    _x += field.Width + 1;
    _shelfTop = std::max(_shelfTop, _shelfBottom + field.Height + 1);

    constexpr Vector2 page(PageWidth, PageHeight);
    constexpr auto em = static_cast<float>(FontFace::PixelsPerEm);
    return {_page, Rect::FromMinMax(place / page, (place + size) / page),
            Rect::FromMinMax(corner / em, (corner + size) / em)};
}

void GlyphAtlas::MakeRoom(int width, int height) {
    if (_x + width > PageWidth) {
        _x = 0;
        _shelfBottom = _shelfTop;
    }
    // Glyphs placed earlier keep their own page when a new one starts.
    if (_page && _shelfBottom + height <= PageHeight) return;

    _page = Texture::Create(Picture(PageWidth, PageHeight, PixelFormat::Alpha));
    _x = _shelfBottom = _shelfTop = 0;
}

}  // namespace engine
