#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/string.h"
#include "engine/core/tracked.h"

struct FT_FaceRec_;
struct FT_LibraryRec_;
struct hb_font_t;

namespace engine {

/// How much of each pixel a glyph covers, at `FontFace::PixelsPerEm`. The top row comes first.
struct GlyphBitmap {
    int Width = 0;
    int Height = 0;
    int Left = 0;  ///< From the pen to the left edge.
    int Top = 0;   ///< From the baseline up to the top edge.
    std::vector<std::uint8_t> Coverage;
};

/// One opened font file. Glyphs are measured and drawn at a single size, unhinted, so that text scales evenly.
class FontFace : public Tracked {
public:
    static constexpr int PixelsPerEm = 64;

    /// Throws `FormatError` when the bytes are not a scalable font.
    explicit FontFace(Bytes file);

    bool Has(char32_t character) const;
    /// Empty for a blank glyph. Throws `FormatError` for one that is damaged.
    GlyphBitmap Render(std::uint32_t glyph) const;

    /// The height of a capital letter, in ems.
    float CapHeight() const { return _capHeight; }
    FT_FaceRec_* Handle() const { return _face.get(); }
    hb_font_t* ShapingHandle() const { return _shaping.get(); }

private:
    Bytes _file;
    std::shared_ptr<FT_LibraryRec_> _library;
    std::shared_ptr<FT_FaceRec_> _face;
    std::shared_ptr<hb_font_t> _shaping;
    float _capHeight = 0.7f;
};

}  // namespace engine
