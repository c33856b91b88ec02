#pragma once

#include <limits>
#include <optional>
#include <string>

#include "engine/content/terms.h"
#include "engine/gui/graphics/graphic.h"
#include "engine/gui/text/font.h"
#include "engine/gui/text/text_mesh.h"

namespace engine {

/// UTF-8 text in a rectangle, with the tags of rich_text.h. Pass what a player wrote through `EscapeRichText`.
class Text : public Graphic {
public:
    DESCRIBED(Text);
    Text() : Graphic(false) {}

    /// With its tags.
    const std::string& GetText() const { return _text; }
    /// The text no longer follows a term. Setting the same text again costs nothing.
    void SetText(std::string text);
    /// Shows a term, and follows the language.
    void SetTerm(std::string term);
    const std::string& Term() const { return _term.Key; }
    /// Without tags and sprites.
    std::string PlainText();
    /// When off, tags are shown as written.
    void SetRichText(bool isRich) { SetShapeValue(_richText, isRich); }

    Weak<Font> GetFont() const { return _font ? _font : Font::Default(); }
    void SetFont(Weak<Font> font) { SetShapeValue(_font, font); }
    float FontSize() const { return _size; }
    void SetFontSize(float size) { SetShapeValue(_size, size); }
    /// Above 0, the text shrinks as far as this to fit its rectangle.
    void SetMinFontSize(float size) { SetShapeValue(_minSize, size); }
    void SetBold(bool bold) { SetShapeValue(_bold, bold); }
    Alignment Align() const { return _align; }
    void SetAlign(Alignment align) { SetShapeValue(_align, align); }
    void SetWraps(bool wraps) { SetShapeValue(_wrap, wraps); }
    /// What does not fit is cut off with "…"; otherwise it overflows.
    void SetEllipsis(bool ellipsis) { SetShapeValue(_ellipsis, ellipsis); }

    /// It runs over each glyph, and multiplies the colour.
    const CornerColors& GetGradient() const { return _gradient; }
    void SetGradient(CornerColors gradient);
    /// The width is in units, and can reach about a seventh of the font size.
    void SetOutline(float width, Color color);

    /// Without wrapping.
    float PreferredWidth() { return PreferredSize(Math::Infinity).x; }
    /// At the rectangle's present width.
    float PreferredHeight() { return PreferredSize(GetRectTransform()->Size().x).y; }
    /// At the full font size, when lines may be that long. Zero for an empty text.
    Vector2 PreferredSize(float width);
    float ContentSize(Axis axis) override { return axis == AxisX ? PreferredWidth() : PreferredHeight(); }

    /// Not counting tags.
    int CharacterCount() { return Shaped().Count(); }
    /// Shows only the first characters, in the places that they have in the whole text.
    void SetVisibleCharacters(int count) { SetMeshValue(_visibleCharacters, count); }

    const ShapedText& Shaped();
    /// The lines as they fall in the rectangle now.
    const TextLayout& CurrentLayout();
    /// The visible glyphs, in the rectangle's own space.
    std::span<const GlyphQuad> Glyphs();
    /// The same for moving and colouring them. Changes last until the text, its look or its rectangle changes.
    std::span<GlyphQuad> EditGlyphs();
    /// Drops such changes.
    void ResetGlyphs();

private:
    struct Measurement {
        float Width = 0;
        Vector2 Size;
    };

    void WhenEnabled() override;
    void WhenColorChanged() override { ResetGlyphs(); }
    void BuildMesh(GuiMesh& mesh, const Rect& area) override;

    void FollowTerm();
    void Reshape();
    TextFormat Format() const;

    template <class T>
    void SetShapeValue(T& field, T value) {
        if (field == value) return;
        field = std::move(value);
        Reshape();
    }

    std::string _text;
    TermKey _term;
    Weak<Font> _font;
    float _size = 36;
    float _minSize = 0;
    float _lineHeight = 1.2f;  ///< In ems, as is the next.
    float _letterSpacing = 0;
    Alignment _align = Alignment::Left;
    bool _bold = false;
    bool _upperCase = false;
    bool _wrap = true;
    bool _ellipsis = false;
    bool _richText = true;

    CornerColors _gradient;
    float _outline = 0;
    Color _outlineColor = Colors::Black;
    Color _shadowColor = Colors::Clear;
    Vector2 _shadowOffset{0, -3};
    float _shadowBlur = 0;
    int _visibleCharacters = std::numeric_limits<int>::max();
    bool _followsLanguage = false;

    // Each stage is kept until what it was made from changes.
    ShapedText _shaped;
    bool _isShaped = false;
    std::optional<Measurement> _unwrapped;
    std::optional<Measurement> _wrapped;
    TextLayout _layout;
    std::optional<Vector2> _layoutBox;
    std::vector<GlyphQuad> _glyphs;
    std::optional<Rect> _glyphArea;
};

}  // namespace engine
