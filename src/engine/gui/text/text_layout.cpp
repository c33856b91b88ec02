/*
 * Turns shaped text into lines and placed glyphs inside a box. Arrange drives it: ShrinkToFit
 * picks a font size by breaking the lines anew for each trial, CutToFit then drops or trims what
 * is still too large, and PlaceGlyphs walks each finished line. Character advances are in ems;
 * line widths, heights and positions are already multiplied by the font size. BreakLines sets both
 * _fontSize and _lines, and the later steps and the caret queries rely on the two matching.
 */
#include "engine/gui/text/text_layout.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

#include "engine/core/global.h"

namespace engine {

namespace {

/// A box that was sized from the text must hold it, whatever rounding did on the way.
constexpr float FitTolerance = 0.05f;
constexpr int ShrinkSteps = 7;
constexpr float PartOfLeastSize = 0.8f;  // A text that would lose its end may be that much smaller still.
constexpr int BalanceSteps = 5;

bool IsSpaceAt(const ShapedText& text, int index) {
    const char32_t character = text.Source.Characters[index];
    return character == U' ' || character == U'\t' || character == U'\r';
}

float AdvanceOver(const ShapedText& text, int begin, int end) {
    float advance = 0;
    for (int index = begin; index < end; ++index) advance += text.Characters[index].Advance;
    return advance;
}

int WithoutTrailingSpaces(const ShapedText& text, int begin, int end) {
    while (end > begin && IsSpaceAt(text, end - 1)) --end;
    return end;
}

/// Where the line that starts at `begin` ends when it may be `room` ems long.
int FindLineEnd(const ShapedText& text, int begin, float room) {
    int lastBreak = begin;
    int lastSymbol = begin;
    float advance = 0;
    for (int index = begin; index < text.Count(); ++index) {
        if (text.Source.Characters[index] == U'\n') return index;

        const ShapedCharacter& character = text.Characters[index];
        // Noted before the width test, so that the character that overflows can itself open the
        // next line. With a room of 3 and advances of 1, "ab cd" overflows at `c` and ends there
        // if `c` may begin a line.
        if (character.MayBeginLine) lastBreak = index;
        if (character.BeginsSymbol) lastSymbol = index;
        advance += character.Advance;
        // Spaces may hang past the room, as the width of a line leaves out those at its end.
        if (advance <= room || IsSpaceAt(text, index)) continue;

        if (lastBreak > begin) return lastBreak;
        // A word longer than the line is split between symbols. When even the first symbol is too
        // wide the loop goes on, since ending at `begin` would leave the callers stuck there.
        if (lastSymbol > begin) return lastSymbol;
    }
    return text.Count();
}

/// Without splitting a word.
bool FitsInLines(const ShapedText& text, float room, std::size_t most) {
    std::size_t lines = 1;
    for (int begin = 0;; ++lines) {
        const int end = FindLineEnd(text, begin, room);
        if (end == text.Count()) return lines <= most;

        const bool atLineFeed = text.Source.Characters[end] == U'\n';
        if (!atLineFeed && !text.Characters[end].MayBeginLine) return false;
        begin = atLineFeed ? end + 1 : end;
    }
}

/// The least part of the room in which the text takes no more lines. Centred, these are of about one length, rather
/// than the last a single word.
float BalancedRoom(const ShapedText& text, float room, std::size_t lines) {
    // Half the room is taken as too narrow without a test. `room` moves only to widths that
    // passed, so the full room comes back when no trial does. Five halvings narrow the gap to 1/64
    // of it.
    float tooNarrow = room / 2;
    for (int step = 0; step < BalanceSteps; ++step) {
        const float middle = (room + tooNarrow) / 2;
        (FitsInLines(text, middle, lines) ? room : tooNarrow) = middle;
    }
    return room;
}

float LargestScale(const ShapedText& text, int begin, int end) {
    // An empty line counts as scale 1 and so keeps its height. Otherwise the search starts at 0,
    // so that a line of small text alone can be lower.
    float scale = begin < end ? 0.0f : 1.0f;
    for (int index = begin; index < end; ++index) scale = std::max(scale, text.Source.Styles[index].Scale);
    return scale;
}

/// Whether nothing has to be cut off, and no word is split.
bool IsWhole(const ShapedText& text, const std::vector<TextLine>& lines, Vector2 box) {
    float height = 0;
    for (const TextLine& line : lines) {
        height += line.Height;
        const bool splitsWord = line.Begin > 0 && line.Begin < text.Count() &&
                                !text.Characters[line.Begin].MayBeginLine &&
                                text.Source.Characters[line.Begin - 1] != U'\n';
        if (splitsWord || line.Width > box.x + FitTolerance) return false;
    }
    // A single line may be higher than the box, since CutToFit keeps one line in any case.
    return lines.size() < 2 || height <= box.y + FitTolerance;
}

/// What to try before a text is cut: more lines, where the box is high enough, and then a smaller size. When nothing
/// helps, the last one cuts it as wanted.
std::array<TextFormat, 4> WaysToKeepWhole(const TextFormat& wanted) {
    // With Size 36 and MinSize 20, the tries go down to 20 wrapped, 16 as wanted and 16 wrapped.
    // Without a MinSize `least` is 36, so the first only adds wrapping and the others go down to
    // 28.8.
    const float least = wanted.MinSize > 0 ? std::min(wanted.MinSize, wanted.Size) : wanted.Size;
    const auto with = [&](float minSize, bool wraps) {
        TextFormat format = wanted;
        format.MinSize = minSize;
        format.Wraps = wraps;
        return format;
    };
    return {with(least, true), with(PartOfLeastSize * least, wanted.Wraps), with(PartOfLeastSize * least, true),
            wanted};
}

}  // namespace

Vector2 TextLayout::Measure(const ShapedText& text, const TextFormat& format, float width) {
    // BreakLines makes one line even of an empty text, which would give it a height.
    if (text.Count() == 0) return {};

    auto& layout = Global<TextLayout>();  // Kept for its memory.
    layout.BreakLines(text, format, format.Size, width);
    return layout.Extent();
}

void TextLayout::Arrange(const ShapedText& text, const TextFormat& wanted, Vector2 box) {
    TextFormat format = wanted;
    ShrinkToFit(text, format, box);
    if ((wanted.Ellipsis || wanted.MinSize > 0) && !IsWhole(text, _lines, box)) {
        for (const TextFormat& way : WaysToKeepWhole(wanted)) {
            format = way;
            ShrinkToFit(text, format, box);
            if (IsWhole(text, _lines, box)) break;
        }
    }
    const Vector2 share = AlignmentPoint(format.Align);
    // Has to come before CutToFit, as breaking the lines anew forgets every cut.
    if (format.Wraps && share.x == 0.5f && _lines.size() > 1)
        BreakLines(text, format, _fontSize, BalancedRoom(text, box.x / _fontSize, _lines.size()) * _fontSize);
    if (format.Ellipsis || format.MinSize > 0) CutToFit(text, box);

    _glyphs.clear();
    // A share of 1 puts the text at the top of the box and 0 at the bottom. In a box 100 high, a
    // text of 40 with a share of 0.5 reaches from 70 down to 30.
    float top = box.y - (box.y - Extent().y) * (1.0f - share.y);
    for (TextLine& line : _lines) {
        // Capitals are centred in the line, which is what looks centred on a button.
        const float capHeight = text.CapHeight * _fontSize * LargestScale(text, line.Begin, line.End);
        line.Origin = {(box.x - line.Width) * share.x, top - (line.Height + capHeight) / 2};
        top -= line.Height;
        PlaceGlyphs(text, line);
    }
}

bool TextLayout::BreakLines(const ShapedText& text, const TextFormat& format, float fontSize, float width) {
    _fontSize = fontSize;
    _lines.clear();

    // Without wrapping the room is endless, so that only line feeds end a line.
    const float room = format.Wraps ? (width + FitTolerance) / fontSize : std::numeric_limits<float>::infinity();
    bool keptWords = true;
    for (int begin = 0;;) {
        const int end = FindLineEnd(text, begin, room);
        _lines.push_back({.Begin = begin,
                          .End = end,
                          .Width = AdvanceOver(text, begin, WithoutTrailingSpaces(text, begin, end)) * fontSize,
                          .Height = LargestScale(text, begin, end) * format.LineHeight * fontSize});
        if (end == text.Count()) return keptWords;

        const bool atLineFeed = text.Source.Characters[end] == U'\n';
        keptWords = keptWords && (atLineFeed || text.Characters[end].MayBeginLine);
        // A line feed belongs to neither line, and one at the end of the text makes a last, empty
        // line.
        begin = atLineFeed ? end + 1 : end;
    }
}

Vector2 TextLayout::Extent() const {
    Vector2 extent;
    for (const TextLine& line : _lines) extent = {std::max(extent.x, line.Width), extent.y + line.Height};
    return extent;
}

void TextLayout::ShrinkToFit(const ShapedText& text, const TextFormat& format, Vector2 box) {
    const auto fitsAt = [&](float size) {
        // Each trial leaves its lines and font size behind, which the early return below relies
        // on.
        const bool keptWords = BreakLines(text, format, size, box.x);
        const Vector2 extent = Extent();
        return keptWords && extent.x <= box.x + FitTolerance && extent.y <= box.y + FitTolerance;
    };
    if (fitsAt(format.Size) || format.MinSize <= 0 || format.MinSize >= format.Size) return;

    // The least size is not tried itself. When every trial fails the search ends there, and
    // CutToFit deals with what is still too large.
    float fitting = format.MinSize;
    float tooLarge = format.Size;
    for (int step = 0; step < ShrinkSteps; ++step) {
        const float size = (fitting + tooLarge) / 2;
        (fitsAt(size) ? fitting : tooLarge) = size;
    }
    // The last trial may have been a size that failed.
    BreakLines(text, format, fitting, box.x);
}

void TextLayout::CutToFit(const ShapedText& text, Vector2 box) {
    for (float height = Extent().y; _lines.size() > 1 && height > box.y + FitTolerance;) {
        height -= _lines.back().Height;
        _lines.pop_back();
        // Marks even a short line, so that the ellipsis shows that text is missing after it.
        _lines.back().IsCut = true;
    }
    for (TextLine& line : _lines) {
        if (!line.IsCut && line.Width <= box.x + FitTolerance) continue;

        // Room is kept for the ellipsis: in a box of 10 ems with an ellipsis of 1, characters may
        // take 9. If none fits, the ellipsis stands alone.
        const float room = box.x / _fontSize - text.Ellipsis.Advance;
        int end = line.Begin;
        for (float advance = 0; end < line.End && advance + text.Characters[end].Advance <= room; ++end) {
            advance += text.Characters[end].Advance;
        }
        line.End = WithoutTrailingSpaces(text, line.Begin, end);
        line.Width = (AdvanceOver(text, line.Begin, line.End) + text.Ellipsis.Advance) * _fontSize;
        line.IsCut = true;
    }
}

void TextLayout::PlaceGlyphs(const ShapedText& text, const TextLine& line) {
    Vector2 pen = line.Origin;
    const int end = WithoutTrailingSpaces(text, line.Begin, line.End);
    if (line.Begin < end) {
        const ShapedCharacter& first = text.Characters[line.Begin];
        for (int index = first.FirstGlyph; index < first.EndGlyph; ++index) {
            const ShapedGlyph& glyph = text.Glyphs[index];
            // Glyphs are picked by their character, as the range may reach past this line. The pen
            // moves only for those that are placed.
            if (glyph.Character < line.Begin || glyph.Character >= end) continue;

            _glyphs.push_back({glyph, pen + glyph.Offset * _fontSize});
            pen.x += glyph.Advance * _fontSize;
        }
    }
    if (line.IsCut) {
        _glyphs.push_back({text.Ellipsis, pen});
        // MakeGlyphQuads looks up the style by this index, so the ellipsis looks like the last
        // character kept, and the index must not be negative.
        _glyphs.back().Glyph.Character = std::max(end - 1, 0);
    }
}

Vector2 TextLayout::CaretPosition(const ShapedText& text, int character) const {
    Vector2 position;
    for (const TextLine& line : _lines) {
        // At a wrap, the character that opens the next line gets that line's start. One that was
        // cut off gets its line's end.
        if (line.Begin > character) break;
        position = line.Origin + Vector2(AdvanceOver(text, line.Begin, std::min(character, line.End)) * _fontSize, 0);
    }
    return position;
}

int TextLayout::CaretAt(const ShapedText& text, Vector2 point) const {
    const float middle = text.CapHeight * _fontSize / 2;
    const auto line = std::ranges::min_element(
        _lines, {}, [&](const TextLine& candidate) { return std::abs(candidate.Origin.y + middle - point.y); });
    if (line == _lines.end()) return 0;

    float x = line->Origin.x;
    for (int index = line->Begin; index < line->End; ++index) {
        const float advance = text.Characters[index].Advance * _fontSize;
        // The left half of a character gives the place before it: with an advance of 10, an x of 4
        // stays and 6 moves on. Characters inside a symbol are passed over.
        if (text.Characters[index].BeginsSymbol && point.x < x + advance / 2) return index;
        x += advance;
    }
    return line->End;
}

}  // namespace engine
