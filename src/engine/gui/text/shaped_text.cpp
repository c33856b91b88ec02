/*
 * Turns styled characters into glyphs measured in ems. Break rules first mark where symbols and
 * lines may begin; then each paragraph is shaped by itself, with a face chosen for each character.
 * ASCII text in a single face goes straight to HarfBuzz, and everything else goes through Raqm.
 * Both ways end in `AddGlyph`, which scales the glyph, puts sprites in place and adds the advance
 * to the character it belongs to. The marks must be there before shaping, because the choice of
 * faces reads them and advances are summed in the same records.
 */
#include "engine/gui/text/shaped_text.h"

#include <algorithm>
#include <memory>
#include <span>

#include <hb.h>
#include <raqm.h>
#include <unicode/brkiter.h>
#include <unicode/uchar.h>

#include "engine/core/global.h"
#include "engine/core/scratch.h"
#include "engine/gui/text/font.h"

namespace engine {

namespace {

/// FreeType counts in 1/64 of a pixel.
constexpr float EmsPerFontUnit = 1.0f / (64.0f * FontFace::PixelsPerEm);
constexpr float SpriteAdvance = 1.15f;
constexpr std::uint32_t LastAscii = 0x7F;

/// Making these loads rules and dictionaries, so they are kept.
struct BreakRules {
    BreakRules() {
        UErrorCode status = U_ZERO_ERROR;
        Lines.reset(icu::BreakIterator::createLineInstance(icu::Locale::getRoot(), status));
        Symbols.reset(icu::BreakIterator::createCharacterInstance(icu::Locale::getRoot(), status));
        // ICU calls do nothing once `status` holds a failure, so one check covers both.
        if (U_FAILURE(status)) throw Error("The rules for breaking text could not be loaded");
    }

    std::unique_ptr<icu::BreakIterator> Lines;
    std::unique_ptr<icu::BreakIterator> Symbols;
};

// ICU counts in UTF-16 units while the result has one entry for each code point, so `offset`
// translates between them. For an emoji outside the basic plane followed by `a`, the boundaries
// are 0, 2 and 3; the characters start at 0 and 2, and both are marked.
Scratch<bool> FindBoundaries(icu::BreakIterator& rules, std::u32string_view characters) {
    icu::UnicodeString text;
    for (const char32_t character : characters) text.append(static_cast<UChar32>(character));
    // The iterator keeps referring to this string, which ends with the function, so each use of
    // the shared iterator has to set its text anew.
    rules.setText(text);

    Scratch<bool> boundaries;
    boundaries.resize(characters.size());
    std::int32_t boundary = rules.first();
    std::int32_t offset = 0;
    for (std::size_t index = 0; index < characters.size(); ++index) {
        boundaries[index] = offset == boundary;
        // `boundary` is the next one not yet reached, and moves on only when a character meets it.
        if (offset == boundary) boundary = rules.next();
        offset += U16_LENGTH(characters[index]);
    }
    return boundaries;
}

/// Kept for its memory.
struct ShapingBuffer {
    std::unique_ptr<hb_buffer_t, decltype(&hb_buffer_destroy)> Handle{hb_buffer_create(), hb_buffer_destroy};
};

// Such a character shows no shape of its own, so it need not force a change of face.
bool IsBlankCharacter(char32_t character) {
    return u_iscntrl(static_cast<UChar32>(character)) || character == StyledText::SpriteCharacter;
}

class Shaper {
public:
    Shaper(ShapedText& text, Font& font, float letterSpacing) : _text(text), _font(font), _spacing(letterSpacing) {}

    // Shapes the characters from `begin` to just before `end`. Each of them gets the glyph range
    // of the whole paragraph, because glyphs stand in visual order and those of a right-to-left
    // character need not follow its place in the text. A line feed belongs to no paragraph, so its
    // range stays empty.
    void ShapeParagraph(int begin, int end) {
        const int firstGlyph = static_cast<int>(_text.Glyphs.size());
        if (begin < end) AddGlyphs(begin, end);
        for (int index = begin; index < end; ++index) {
            _text.Characters[index].FirstGlyph = firstGlyph;
            _text.Characters[index].EndGlyph = static_cast<int>(_text.Glyphs.size());
        }
    }

private:
    /// An accent stays in the face of its letter where it can.
    Scratch<Weak<FontFace>> ChooseFaces(std::span<const std::uint32_t> codes, int begin) const {
        Scratch<Weak<FontFace>> faces;
        for (const char32_t character : codes) {
            // `faces` grows by one for each character, so its size is the place of the current one
            // within the paragraph.
            const int index = begin + static_cast<int>(faces.size());
            const bool joins = !faces.empty() && !_text.Characters[index].BeginsSymbol &&
                               (faces.back()->Has(character) || IsBlankCharacter(character));
            faces.push_back(joins ? faces.back() : _font.FaceFor(character, _text.Source.Styles[index].Bold));
        }
        return faces;
    }

    void AddGlyphs(int begin, int end) {
        Scratch<std::uint32_t> codes;
        for (const char32_t character : std::u32string_view(_text.Source.Characters).substr(begin, end - begin)) {
            // One code replaces one character, so the clusters that come back from shaping still
            // count characters. The space that holds a sprite's place is exchanged in `AddGlyph`.
            codes.push_back(character < U' ' || character == StyledText::SpriteCharacter ? U' ' : character);
        }
        const auto faces = ChooseFaces(codes, begin);
        // Needs at least one character, which `ShapeParagraph` sees to. A single `é` or a second
        // face sends the whole paragraph the general way.
        const bool isOneRun =
            std::ranges::max(codes) <= LastAscii && std::ranges::count(faces, faces.front()) == end - begin;
        isOneRun ? AddRun(codes, faces.front(), begin) : AddMixedRuns(codes, faces, begin);
    }

    /// One script, direction and face. Unlike the general way, this allocates nothing.
    void AddRun(std::span<const std::uint32_t> codes, Weak<FontFace> face, int begin) {
        hb_buffer_t* const buffer = Global<ShapingBuffer>().Handle.get();
        const auto length = static_cast<int>(codes.size());
        hb_buffer_clear_contents(buffer);
        hb_buffer_add_utf32(buffer, codes.data(), length, 0, length);
        // Clearing the buffer also dropped its direction and script, and shaping needs a
        // direction.
        hb_buffer_guess_segment_properties(buffer);
        hb_shape(face->ShapingHandle(), buffer, nullptr, 0);

        unsigned count = 0;
        const hb_glyph_info_t* const glyphs = hb_buffer_get_glyph_infos(buffer, &count);
        const hb_glyph_position_t* const places = hb_buffer_get_glyph_positions(buffer, &count);
        for (unsigned index = 0; index < count; ++index) {
            // Takes Raqm's form so that both ways can share `AddGlyph`.
            const raqm_glyph_t glyph{.index = glyphs[index].codepoint,
                                     .x_advance = places[index].x_advance,
                                     .x_offset = places[index].x_offset,
                                     .y_offset = places[index].y_offset};
            AddGlyph(glyph, begin + static_cast<int>(glyphs[index].cluster), face);
        }
    }

    void AddMixedRuns(std::span<const std::uint32_t> codes, const std::vector<Weak<FontFace>>& faces, int begin) {
        const std::unique_ptr<raqm_t, decltype(&raqm_destroy)> shaper(raqm_create(), raqm_destroy);
        raqm_set_text(shaper.get(), codes.data(), codes.size());
        // These are the flags that the face's own shaping font has, so both ways measure unhinted
        // glyphs.
        raqm_set_freetype_load_flags(shaper.get(), FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP);
        for (std::size_t index = 0; index < faces.size(); ++index) {
            // The ranges refer to the text, which must therefore be set first.
            raqm_set_freetype_face_range(shaper.get(), faces[index]->Handle(), index, 1);
        }
        if (!raqm_layout(shaper.get())) throw FormatError("The text could not be shaped");

        std::size_t count = 0;
        const raqm_glyph_t* const glyphs = raqm_get_glyphs(shaper.get(), &count);
        for (const raqm_glyph_t& glyph : std::span(glyphs, count)) {
            // Clusters count from the start of the paragraph, as `faces` does: cluster 3 in a
            // paragraph that begins at 10 is character 13 of the text.
            AddGlyph(glyph, begin + static_cast<int>(glyph.cluster), faces.at(glyph.cluster));
        }
    }

    void AddGlyph(const raqm_glyph_t& shaped, int character, Weak<FontFace> face) {
        const CharacterStyle& style = _text.Source.Styles[character];
        // An em is 64 * 64 = 4096 font units, so an advance of 2048 is 0.5 em, or 1 em for a
        // character at double scale.
        const float scale = EmsPerFontUnit * style.Scale;
        ShapedGlyph glyph{.Face = face,
                          .Index = shaped.index,
                          .Character = character,
                          .Offset = Vector2(shaped.x_offset, shaped.y_offset) * scale,
                          .Advance = static_cast<float>(shaped.x_advance) * scale};
        // The space that was shaped gives way to a glyph without a face. At a scale of 2 it
        // advances 2.3 ems.
        if (style.Sprite >= 0) glyph = {.Character = character, .Advance = SpriteAdvance * style.Scale};
        // An accent that does not advance gets no spacing, or its letter would be spaced twice.
        if (glyph.Advance > 0) glyph.Advance += _spacing;

        _text.Characters[character].Advance += glyph.Advance;
        _text.Glyphs.push_back(glyph);
    }

    ShapedText& _text;
    Font& _font;
    float _spacing;
};

// Measured directly, at scale 1, never bold and without letter spacing.
ShapedGlyph ShapeEllipsis(Font& font) {
    constexpr char32_t ellipsis = U'\u2026';
    const auto face = font.FaceFor(ellipsis, false);
    const FT_UInt index = FT_Get_Char_Index(face->Handle(), ellipsis);
    const auto advance = static_cast<float>(hb_font_get_glyph_h_advance(face->ShapingHandle(), index));
    return {.Face = face, .Index = index, .Advance = advance * EmsPerFontUnit};
}

}  // namespace

std::vector<bool> FindSymbolStarts(std::u32string_view characters) {
    return FindBoundaries(*Global<BreakRules>().Symbols, characters);
}

ShapedText ShapeText(StyledText source, Font& font, float letterSpacing, ShapedText spare) {
    ShapedText text = std::move(spare);
    text.Source = std::move(source);
    // Only the contents go; the capacity of the spare lists is used again.
    text.Characters.clear();
    text.Glyphs.clear();
    text.Ellipsis = ShapeEllipsis(font);
    text.CapHeight = font.Face()->CapHeight();
    const std::u32string& characters = text.Source.Characters;

    const auto symbolStarts = FindBoundaries(*Global<BreakRules>().Symbols, characters);
    const auto lineStarts = FindBoundaries(*Global<BreakRules>().Lines, characters);
    for (std::size_t index = 0; index < characters.size(); ++index) {
        // An amount stays with the currency sign before it.
        const bool followsSprite = index >= 2 && characters[index - 2] == StyledText::SpriteCharacter &&
                                   characters[index - 1] == U' ' && u_isdigit(static_cast<UChar32>(characters[index]));
        // In sprite, space, `5`, `0` the rules allow a line to begin at the `5`, but the sprite
        // two places before it forbids that.
        text.Characters.push_back(
            {.BeginsSymbol = symbolStarts[index], .MayBeginLine = lineStarts[index] && !followsSprite});
    }

    Shaper shaper(text, font, letterSpacing);
    for (std::size_t begin = 0; begin < characters.size();) {
        // Without a further line feed, `find` gives `npos`. Capping it at the size ends the loop;
        // otherwise `end + 1` would wrap round to 0 and start over.
        const std::size_t end = std::min(characters.find(U'\n', begin), characters.size());
        shaper.ShapeParagraph(static_cast<int>(begin), static_cast<int>(end));
        begin = end + 1;
    }
    return text;
}

}  // namespace engine
