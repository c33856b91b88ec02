/*
 * Shows a text through a chain of kept stages: shaped characters, measured sizes, lines, glyph
 * quads and finally the mesh. Each stage is made on demand from the ones before it. A change to
 * the text or its format drops them all through `Reshape`, while a new colour or gradient drops
 * only the quads. Outline, shadow and the visible count are first read when the mesh is built.
 */
#include "engine/gui/text/text.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include <unicode/uchar.h>

#include "engine/core/describe.h"
#include "engine/gui/text/readable_hue.h"
#include "engine/text/strings.h"

namespace engine {

DESCRIBE(Text, FIELD(_text), FIELD(_term), FIELD(_font).Optional(), FIELD(_size), FIELD(_minSize), FIELD(_lineHeight),
         FIELD(_letterSpacing), FIELD(_align), FIELD(_bold), FIELD(_upperCase), FIELD(_wrap), FIELD(_ellipsis),
         FIELD(_richText), FIELD(_gradient), FIELD(_outline), FIELD(_outlineColor), FIELD(_shadowColor),
         FIELD(_shadowOffset), FIELD(_shadowBlur), METHOD(SetText), METHOD(SetTerm));

namespace {

constexpr float SmallestFontSize = 0.01f;

}  // namespace

void Text::SetText(std::string text) {
    // The binding to the language outlasts this; without a term, `FollowTerm` leaves the text
    // alone.
    _term = {};
    SetShapeValue(_text, std::move(text));
}

void Text::SetTerm(std::string term) {
    if (term.empty()) return SetText({});

    _term.Key = std::move(term);
    FollowTerm();
}

std::string Text::PlainText() {
    std::u32string characters = Shaped().Source.Characters;
    std::erase(characters, StyledText::SpriteCharacter);
    return Strings::FromCodePoints(characters);
}

void Text::SetGradient(CornerColors gradient) {
    _gradient = gradient;
    ResetGlyphs();
}

void Text::SetOutline(float width, Color color) {
    SetMeshValue(_outline, width);
    SetMeshValue(_outlineColor, color);
}

Vector2 Text::PreferredSize(float width) {
    // Layout asks for both the unwrapped width and the wrapped height, so each has its own slot
    // and neither pushes the other out.
    auto& known = std::isinf(width) ? _unwrapped : _wrapped;
    if (!known || known->Width != width) known = {width, TextLayout::Measure(Shaped(), Format(), width)};
    return known->Size;
}

const ShapedText& Text::Shaped() {
    if (_isShaped) return _shaped;

    // The old text is moved out to lend its memory. `_isShaped` is set only at the end, so a
    // failure on the way leads to a fresh attempt.
    StyledText styled = std::move(_shaped.Source);
    styled =
        _richText ? ParseRichText(_text, Format().Size, std::move(styled)) : ParsePlainText(_text, std::move(styled));
    for (CharacterStyle& style : styled.Styles) {
        style.Bold = style.Bold || _bold;
        if (style.Tint) style.Tint = ReadableHue(*style.Tint);
    }
    // `u_toupper` maps one character to one, so the styles still line up; `ß` stays as it is.
    if (_upperCase) std::ranges::transform(styled.Characters, styled.Characters.begin(), u_toupper);
    _shaped = ShapeText(std::move(styled), *GetFont(), _letterSpacing, std::move(_shaped));
    _isShaped = true;
    return _shaped;
}

const TextLayout& Text::CurrentLayout() {
    const Vector2 box = GetRectTransform()->Size();
    if (_layoutBox != box) _layout.Arrange(Shaped(), Format(), box);
    _layoutBox = box;
    return _layout;
}

std::span<const GlyphQuad> Text::Glyphs() {
    const Rect area = GetRectTransform()->LocalRect();
    // An area that shifts without changing size remakes the quads but keeps the lines.
    if (_glyphArea != area)
        MakeGlyphQuads(_glyphs, Shaped(), CurrentLayout(), area.Min(), ReadableHue(GetColor()), _gradient);
    _glyphArea = area;
    return _glyphs;
}

std::span<GlyphQuad> Text::EditGlyphs() {
    // Brings the quads up to date first; otherwise building the mesh would remake them and lose
    // the edits.
    Glyphs();
    MarkMeshDirty();
    return _glyphs;
}

void Text::ResetGlyphs() {
    _glyphArea.reset();
    MarkMeshDirty();
}

void Text::WhenEnabled() {
    Graphic::WhenEnabled();
    FollowTerm();
}

void Text::BuildMesh(GuiMesh& mesh, const Rect&) {
    if (_text.empty() || Alpha() <= 0) return;

    auto glyphs = Glyphs();
    const auto hidden =
        std::ranges::find_if(glyphs, [&](const auto& glyph) { return glyph.Character >= _visibleCharacters; });
    const float em = Format().Size;
    // Lengths become ems of the set size: an outline of 3 at size 36 is 1/12. `Format` keeps that
    // size at 0.01 or more, so the division holds.
    const TextEffects effects{_outline / em, _outlineColor, _shadowOffset / em, _shadowBlur / em, _shadowColor};
    AddGlyphQuads(mesh, {glyphs.begin(), hidden}, effects, _layout.FontSize());
}

void Text::FollowTerm() {
    if (!_term) return;

    // Several paths lead here, the language event among them, and the flag makes sure that the
    // text is bound only once.
    if (!std::exchange(_followsLanguage, true)) Terms::OnLanguageChanged() += Bind(this, &Text::FollowTerm);
    SetShapeValue(_text, _term.Text());
}

void Text::Reshape() {
    _isShaped = false;
    _unwrapped.reset();
    _wrapped.reset();
    _layoutBox.reset();
    ResetGlyphs();
    MarkLayoutDirty();
}

TextFormat Text::Format() const {
    return {std::max(_size, SmallestFontSize), _minSize, _lineHeight, _align, _wrap, _ellipsis};
}

}  // namespace engine
