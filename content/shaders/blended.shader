// Unlit, and laid over what is behind it by its alpha: smoke, world sprites.
#include "see_through.glsl"

#pragma blend Alpha

#ifndef VERTEX
void main() {
    vec4 color = Textured(vColor);
    oColor = vec4(Fogged(color.rgb, vFog), color.a);
}
#endif
