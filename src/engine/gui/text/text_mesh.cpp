/*
 * Turns a laid-out text into textured quads and adds them to a mesh in layers. MakeGlyphQuads
 * makes a quad for each placed glyph or inline sprite that has a picture, with the text's alpha
 * already in its colours. AddGlyphQuads then goes over the same quads once per layer, back to
 * front, where shadow and outline are recoloured copies of the glyphs.
 */
#include "engine/gui/text/text_mesh.h"

#include <algorithm>

#include "engine/core/global.h"
#include "engine/gui/text/font.h"
#include "engine/gui/text/glyph_atlas.h"
#include "engine/render/sprite.h"

namespace engine {

namespace {

constexpr float ItalicSlant = 0.2f;
constexpr float InlineSpriteSide = 1.05f;

std::optional<GlyphQuad> MakeSpriteQuad(const ShapedText& text, const PlacedGlyph& placed, float fontSize,
                                        float alpha) {
    const CharacterStyle& style = text.Source.Styles[placed.Glyph.Character];
    const auto sprite = TextSprites::Find(text.Source.Sprites.at(style.Sprite));
    // An empty area would divide by zero below. The glyph's advance is already part of the layout,
    // so a missing sprite leaves a gap.
    if (!sprite || sprite->Area.IsEmpty()) return std::nullopt;

    const float size = fontSize * style.Scale;
    // The longer side becomes 1.05 of the font size and the other keeps the proportion: at size
    // 40, a sprite of 20 by 10 is drawn 42 by 21.
    const Vector2 half =
        sprite->Area.Size() / std::max(sprite->Area.width, sprite->Area.height) * InlineSpriteSide * size / 2.0f;
    const Vector2 center = placed.Pen + Vector2(placed.Glyph.Advance * fontSize, text.CapHeight * size) / 2.0f;
    const Rect area = Rect::FromMinMax(center - half, center + half);
    return GlyphQuad{.Corners = MakeQuad(area, sprite->Uv(), Colors::White.WithAlpha(alpha)),
                     .Page = sprite->Source,
                     .IsSprite = true};
}

std::optional<GlyphQuad> MakeLetterQuad(const CharacterStyle& style, const PlacedGlyph& placed, float fontSize,
                                        Color color, const CornerColors& gradient) {
    const AtlasGlyph& glyph = Global<GlyphAtlas>().Get(*placed.Glyph.Face, placed.Glyph.Index);
    if (!glyph.Page) return std::nullopt;

    const float size = fontSize * style.Scale;
    const Rect area = Rect::FromMinMax(placed.Pen + glyph.Area.Min() * size, placed.Pen + glyph.Area.Max() * size);
    const Color tint = style.Tint ? style.Tint->WithAlpha(style.Tint->a * color.a) : color;
    GlyphQuad quad{.Corners = MakeQuad(area, glyph.Uv, tint, {VertexKind::Glyph, 0, 0, 0}), .Page = glyph.Page};
    if (!style.Tint) gradient.Apply(quad.Corners, color);
    if (style.Italic) {
        // Leans about the baseline: a corner 10 above it moves 2 to the right, one 5 below it
        // moves 1 to the left.
        for (DrawVertex& corner : quad.Corners) corner.Position.x += (corner.Position.y - placed.Pen.y) * ItalicSlant;
    }
    return quad;
}

void AddGlyphLayer(GuiMesh& mesh, std::span<const GlyphQuad> quads, Color color, Vector2 offset, float grow,
                   float blur) {
    constexpr float em = FontFace::PixelsPerEm;
    constexpr float reach = GlyphAtlas::Spread - 1;
    const float growPixels = std::min(grow * em, reach);
    // Growth is served first and blur gets what is left: with a reach of 7, a growth of 5 and a
    // blur of 4 become 5 and 2.
    const float blurPixels = std::min(blur * em, reach - growPixels);

    for (const GlyphQuad& quad : quads) {
        if (quad.IsSprite) continue;

        GuiQuad corners = quad.Corners;
        for (DrawVertex& corner : corners) {
            corner.Position += Vector3(offset, 0);
            // The quad's own alpha is multiplied in, so that the layer fades together with its
            // glyph.
            corner.Tint = color.WithAlpha(color.a * corner.Tint.ToColor().a);
            corner.Extra = {VertexKind::Glyph, growPixels, blurPixels, 0};
        }
        mesh.UseTextures(nullptr, quad.Page);
        mesh.AddPolygon(corners);
    }
}

}  // namespace

void MakeGlyphQuads(std::vector<GlyphQuad>& quads, const ShapedText& text, const TextLayout& layout, Vector2 origin,
                    Color color, const CornerColors& gradient) {
    quads.clear();
    for (PlacedGlyph placed : layout.Glyphs()) {
        placed.Pen += origin;
        const CharacterStyle& style = text.Source.Styles[placed.Glyph.Character];
        auto quad = placed.Glyph.Face ? MakeLetterQuad(style, placed, layout.FontSize(), color, gradient)
                                      : MakeSpriteQuad(text, placed, layout.FontSize(), color.a);
        if (!quad) continue;

        // Glyphs without a picture were skipped, so a place in `quads` need not match one in the
        // layout; this index ties the quad to the text.
        quad->Character = placed.Glyph.Character;
        quads.push_back(*quad);
    }
}

void AddGlyphQuads(GuiMesh& mesh, std::span<const GlyphQuad> quads, const TextEffects& effects, float fontSize) {
    if (effects.ShadowColor.a > 0) {
        // The outline is passed as growth, so the shadow is that of the outlined glyph.
        AddGlyphLayer(mesh, quads, effects.ShadowColor, effects.ShadowOffset * fontSize, effects.Outline,
                      effects.ShadowBlur);
    }
    if (effects.Outline > 0) AddGlyphLayer(mesh, quads, effects.OutlineColor, {}, effects.Outline, 0);

    for (const GlyphQuad& quad : quads) {
        quad.IsSprite ? mesh.UseTextures(quad.Page) : mesh.UseTextures(nullptr, quad.Page);
        mesh.AddPolygon(quad.Corners);
    }
}

}  // namespace engine
