// Solid, and as bright in the shade as in the sun: lamps, signs, screens.
#include "surface.glsl"

varying vec4 vColorAndFog;

#ifdef VERTEX
void main() {
    vColorAndFog = vec4(VertexColor().rgb, FogAt(PlaceVertex(aPosition)));
}
#else
void main() {
    oColor = vec4(Fogged(Textured(vColorAndFog).rgb, vColorAndFog.a), 1.0);
}
#endif
