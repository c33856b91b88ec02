// Everything that the GUI draws, so that pictures, glyphs and rounded boxes share a draw call. VertexKind in
// engine/gui/graphics/gui_mesh.h says what a vertex's extra value holds.
#pragma blend Alpha
#pragma cull None
#pragma depth Test
#pragma queue Transparent
#pragma property Color _Color #FFFFFF
#pragma property Texture _MainTex
#pragma property Texture _GlyphTex

flat varying int vKind;
varying vec4 vColor;
varying vec2 vUv;
varying vec3 vShape;

#ifdef VERTEX
void main() {
    gl_Position = uWorldToClip * uModel * vec4(aPosition, 1.0);
    vKind = int(aExtra.x + 0.5);
    vColor = aColor * _Color;
    vUv = aUv;
    vShape = aExtra.yzw;
}
#else
const int Picture = 0, Glyph = 1, RoundedPicture = 2, RoundedShape = 3;
const float GlyphSpread = 10.0;

// How much of a pixel lies inside an edge that is `depth` away. `pixel` and `blur` are in the same units.
float Coverage(float depth, float pixel, float blur) {
    if (blur > pixel) return smoothstep(-blur, blur, depth);
    return clamp(0.5 + depth / max(pixel, 1e-5), 0.0, 1.0);
}

float PixelSize(vec2 position) {
    return 0.7071 * length(vec4(dFdx(position), dFdy(position)));
}

void main() {
    oColor = vColor;
#ifdef HAS_MainTex
    if (vKind == Picture || vKind == RoundedPicture) oColor *= texture(_MainTex, vUv);
#endif
#ifdef HAS_GlyphTex
    float glyphPixel = PixelSize(vUv * vec2(textureSize(_GlyphTex, 0)));
    if (vKind == Glyph) {
        float depth = (textureLod(_GlyphTex, vUv, 0.0).a - 0.5) * 2.0 * GlyphSpread;
        // The fade must end within the glyph's margin, or very small text would show its quads.
        oColor.a *= Coverage(depth + vShape.x, min(glyphPixel, 2.0 * (GlyphSpread - vShape.x)), vShape.y);
    }
#endif
    float pixel = PixelSize(vShape.xy);
    if (vKind == RoundedPicture || vKind == RoundedShape) {
        float depth = vShape.z - length(max(vShape.xy, 0.0)) - min(max(vShape.x, vShape.y), 0.0);
        vec2 ringAndBlur = vKind == RoundedShape ? vUv : vec2(0.0);
        float hole = ringAndBlur.x > 0.0 ? Coverage(depth - ringAndBlur.x, pixel, 0.0) : 0.0;
        oColor.a *= Coverage(depth, pixel, ringAndBlur.y) - hole;
    }
}
#endif
