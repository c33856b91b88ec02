// An unlit sign in the colour and with the alpha that its arrow gives it.
#include "see_through.glsl"

#pragma blend Alpha
#pragma property Color _BaseColor #FFFFFF

#ifndef VERTEX
void main() {
    vec4 color = vColor * _BaseColor;
    oColor = vec4(Fogged(color.rgb, vFog), color.a);
}
#endif
