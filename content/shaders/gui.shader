// Pictures and glyphs of the GUI. The x of a vertex's extra value is 0 for a picture and 1 for a glyph.
#pragma blend Alpha
#pragma cull None
#pragma depth Test
#pragma queue Transparent
#pragma property Color _Color #FFFFFF
#pragma property Texture _MainTex
#pragma property Texture _GlyphTex

varying vec4 vColor;
varying vec3 vUvAndGlyph;

#ifdef VERTEX
void main() {
    gl_Position = uWorldToClip * uModel * vec4(aPosition, 1.0);
    vColor = aColor * _Color;
    vUvAndGlyph = vec3(aUv, aExtra.x);
}
#else
void main() {
    vec4 texel = vec4(1.0);
#ifdef HAS_MainTex
    texel = texture(_MainTex, vUvAndGlyph.xy);
#endif
#ifdef HAS_GlyphTex
    texel = mix(texel, texture(_GlyphTex, vUvAndGlyph.xy), vUvAndGlyph.z);
#endif
    oColor = vColor * texel;
}
#endif
