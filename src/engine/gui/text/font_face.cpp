/*
 * Opens a font from memory with FreeType, sets HarfBuzz up on the same face, and renders single
 * glyphs to coverage bitmaps. The constructor works in a fixed order: library, face, pixel size,
 * then the shaping font, which takes its scale from the size already set on the face. Rendering
 * goes through the one glyph slot that the face owns.
 */
#include "engine/gui/text/font_face.h"

#include <algorithm>

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_TRUETYPE_TABLES_H
#include <hb-ft.h>

#include "engine/core/errors.h"

namespace engine {

namespace {

/// No sound glyph is this large; a damaged one may claim any size.
constexpr FT_Pos LargestGlyph = FontFace::PixelsPerEm * 64 * 8;

}  // namespace

FontFace::FontFace(Bytes file) : _file(std::move(file)) {
    FT_Library library = nullptr;
    if (FT_Init_FreeType(&library) != 0) throw Error("The font library could not start");
    _library.reset(library, FT_Done_FreeType);

    FT_Face face = nullptr;
    // FreeType reads from these bytes for as long as the face lives, without copying them. `_file`
    // is declared first in the class and so is destroyed last.
    if (FT_New_Memory_Face(library, _file.data(), static_cast<FT_Long>(_file.size()), 0, &face) != 0) {
        throw FormatError("The file is not a font, or is damaged");
    }
    _face.reset(face, FT_Done_Face);
    if (!FT_IS_SCALABLE(face) || !face->charmap || FT_Set_Pixel_Sizes(face, 0, PixelsPerEm) != 0) {
        throw FormatError("The font has no usable outlines");
    }
    _shaping.reset(hb_ft_font_create_referenced(face), hb_font_destroy);
    hb_ft_font_set_load_flags(_shaping.get(), FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP);

    const auto* metrics = static_cast<const TT_OS2*>(FT_Get_Sfnt_Table(face, FT_SFNT_OS2));
    // Without this table or a height in it, `_capHeight` keeps its default of 0.7.
    if (metrics && metrics->sCapHeight > 0) {
        _capHeight = static_cast<float>(metrics->sCapHeight) / static_cast<float>(face->units_per_EM);
    }
}

bool FontFace::Has(char32_t character) const {
    return FT_Get_Char_Index(Handle(), character) != 0;
}

GlyphBitmap FontFace::Render(std::uint32_t glyph) const {
    const FT_GlyphSlot slot = _face->glyph;
    // The size is checked between loading and rendering, so an oversized glyph is refused before
    // its bitmap is made. The limit of 64 * 64 * 8 is 32768 in 1/64 pixels, or 512 pixels.
    if (FT_Load_Glyph(Handle(), glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0 ||
        std::max(slot->metrics.width, slot->metrics.height) > LargestGlyph ||
        FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL) != 0) {
        throw FormatError("The font has a damaged glyph");
    }

    GlyphBitmap bitmap{.Width = static_cast<int>(slot->bitmap.width),
                       .Height = static_cast<int>(slot->bitmap.rows),
                       .Left = slot->bitmap_left,
                       .Top = slot->bitmap_top};
    for (std::ptrdiff_t row = 0; row < bitmap.Height; ++row) {
        // Rows lie `pitch` bytes apart, which may be more than the width; the copy packs them
        // tightly.
        const std::uint8_t* const first = slot->bitmap.buffer + row * slot->bitmap.pitch;
        bitmap.Coverage.insert(bitmap.Coverage.end(), first, first + bitmap.Width);
    }
    return bitmap;
}

}  // namespace engine
