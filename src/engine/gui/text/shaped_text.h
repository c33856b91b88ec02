#pragma once

#include <cstdint>
#include <vector>

#include "engine/core/weak.h"
#include "engine/gui/text/rich_text.h"
#include "engine/math/vector.h"

namespace engine {

class Font;
class FontFace;

/// Lengths are in ems of the text's size, so one shaping serves every size.
struct ShapedGlyph {
    Weak<FontFace> Face;  ///< Empty for a sprite.
    std::uint32_t Index = 0;
    int Character = 0;  ///< The first of the characters that it shows.
    Vector2 Offset;
    float Advance = 0;
};

struct ShapedCharacter {
    float Advance = 0;          ///< Of all glyphs that begin at this character.
    int FirstGlyph = 0;         ///< The glyphs of its paragraph run from here...
    int EndGlyph = 0;           ///< ...to just before here.
    bool BeginsSymbol = false;  ///< False for an accent and the like, which is never parted from its letter.
    bool MayBeginLine = false;
};

/// Text turned into glyphs, not yet broken into lines.
struct ShapedText {
    int Count() const { return static_cast<int>(Characters.size()); }

    StyledText Source;
    std::vector<ShapedCharacter> Characters;
    std::vector<ShapedGlyph> Glyphs;  ///< Paragraph by paragraph, from left to right.
    ShapedGlyph Ellipsis;
    float CapHeight = 0;
};

/// Picks a face for each character, from the font or its fall-backs, and shapes the runs. `letterSpacing` is in ems.
/// The result takes over the memory of `spare`, so a counter or a clock changes without allocating.
ShapedText ShapeText(StyledText text, Font& font, float letterSpacing = 0, ShapedText spare = {});

/// For each character, whether it begins something that a reader takes for one symbol.
std::vector<bool> FindSymbolStarts(std::u32string_view characters);

}  // namespace engine
