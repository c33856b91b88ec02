#pragma once

#include <vector>

#include "engine/gui/graphics/corner_colors.h"
#include "engine/gui/text/text_layout.h"

namespace engine {

/// One glyph or inline sprite, ready to draw.
struct GlyphQuad {
    int Character = 0;  ///< Its place in the text, not counting tags.
    GuiQuad Corners;
    Weak<Texture> Page;
    bool IsSprite = false;
};

/// What is drawn behind the glyphs. Lengths are in ems; outline plus blur can reach about 0.14.
struct TextEffects {
    float Outline = 0;
    Color OutlineColor = Colors::Black;
    Vector2 ShadowOffset;
    float ShadowBlur = 0;
    Color ShadowColor = Colors::Clear;
};

/// Replaces `quads` with those of laid-out text whose box has its bottom left corner at `origin`. Each glyph carries
/// the whole gradient. A colour tag replaces both colour and gradient, but not the alpha.
void MakeGlyphQuads(std::vector<GlyphQuad>& quads, const ShapedText& text, const TextLayout& layout, Vector2 origin,
                    Color color, const CornerColors& gradient);

/// Adds all shadows, then all outlines, then the glyphs, so that none covers its neighbour.
void AddGlyphQuads(GuiMesh& mesh, std::span<const GlyphQuad> quads, const TextEffects& effects, float fontSize);

}  // namespace engine
