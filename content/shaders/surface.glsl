// A colour from the vertex, a tint and an optional texture.
#include "scene.glsl"

#pragma property Color _Color #FFFFFF
#pragma property Texture _MainTex
#pragma property Vector _Tiling 1 1 0 0  // Scale, then offset, of the texture.
#pragma property Vector _Scroll 0 0      // Texture widths a second.

#ifdef HAS_MainTex
varying vec2 vUv;
#endif

#ifdef VERTEX
// Also passes on the texture's coordinates.
vec4 VertexColor() {
#ifdef HAS_MainTex
    vUv = aUv * _Tiling.xy + _Tiling.zw + fract(_Scroll.xy * uTime.x);
#endif
    return aColor * _Color;
}
#else
vec4 Textured(vec4 color) {
#ifdef HAS_MainTex
    return color * texture(_MainTex, vUv);
#else
    return color;
#endif
}
#endif
