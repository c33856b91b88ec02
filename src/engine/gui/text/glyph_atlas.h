#pragma once

#include <cstdint>
#include <map>
#include <utility>

#include "engine/gui/text/font_face.h"
#include "engine/math/rect.h"
#include "engine/render/texture.h"

namespace engine {

struct AtlasGlyph {
    Weak<Texture> Page;  ///< Absent for a blank glyph.
    Rect Uv;
    Rect Area;  ///< In ems from the pen, with the margin.
};

/// The distance fields of the glyphs that have been shown, of all fonts together, so that all text shares a texture.
/// Use the `Global` one.
class GlyphAtlas {
public:
    /// The margin of each glyph in pixels, which limits outline plus blur. The "gui" shader has the same number.
    static constexpr int Spread = 10;

    const AtlasGlyph& Get(const FontFace& face, std::uint32_t glyph);

private:
    static constexpr int PageWidth = 2048;
    static constexpr int PageHeight = 1024;

    AtlasGlyph Add(const GlyphBitmap& field);
    void MakeRoom(int width, int height);

    std::map<std::pair<std::uint64_t, std::uint32_t>, AtlasGlyph> _glyphs;
    Weak<Texture> _page;
    int _x = 0;
    int _shelfBottom = 0;
    int _shelfTop = 0;
};

}  // namespace engine
