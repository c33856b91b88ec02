#pragma once

#include <vector>

#include "engine/gui/layout/alignment.h"
#include "engine/gui/text/shaped_text.h"

namespace engine {

struct TextFormat {
    float Size = 36.0f;
    float MinSize = 0;  ///< Above 0, the text shrinks as far as this to fit its box.
    float LineHeight = 1.2f;
    Alignment Align = Alignment::Left;
    bool Wraps = true;
    bool Ellipsis = false;  ///< What does not fit the box is cut off, and the cut is marked.
};

struct TextLine {
    int Begin = 0;  ///< The first character.
    int End = 0;    ///< Past the last character, not counting a line feed.
    float Width = 0;
    float Height = 0;
    Vector2 Origin;  ///< The left end of the baseline.
    bool IsCut = false;
};

struct PlacedGlyph {
    ShapedGlyph Glyph;
    Vector2 Pen;
};

/// Shaped text broken into lines within a box. Positions count from the box's bottom left corner.
class TextLayout {
public:
    /// The room that the text needs at its full size when lines may be `width` long.
    static Vector2 Measure(const ShapedText& text, const TextFormat& format, float width);

    void Arrange(const ShapedText& text, const TextFormat& format, Vector2 box);

    /// The size after shrinking.
    float FontSize() const { return _fontSize; }
    const std::vector<TextLine>& Lines() const { return _lines; }
    const std::vector<PlacedGlyph>& Glyphs() const { return _glyphs; }

    /// The point of the baseline just before a character; `character` may be the count.
    Vector2 CaretPosition(const ShapedText& text, int character) const;
    /// The caret place that is nearest to a point.
    int CaretAt(const ShapedText& text, Vector2 point) const;

private:
    /// Returns false when a word had to be split.
    bool BreakLines(const ShapedText& text, const TextFormat& format, float fontSize, float width);
    Vector2 Extent() const;
    void ShrinkToFit(const ShapedText& text, const TextFormat& format, Vector2 box);
    void CutToFit(const ShapedText& text, Vector2 box);
    void PlaceGlyphs(const ShapedText& text, const TextLine& line);

    float _fontSize = 0;
    std::vector<TextLine> _lines;
    std::vector<PlacedGlyph> _glyphs;
};

}  // namespace engine
