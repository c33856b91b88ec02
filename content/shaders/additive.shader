// Light that is added to what is behind it: flames, sparks, glows. Fog fades it out.
#include "see_through.glsl"

#pragma blend Additive

#ifndef VERTEX
void main() {
    vec4 color = Textured(vColor);
    oColor = vec4(color.rgb, color.a * Clearness(vFog));
}
#endif
