// A lamp of a vehicle: dull while it is off, and brighter than its colour at a boost of 1.8.
#include "scene.glsl"

#pragma property Float _Boost 0

varying vec4 vColorAndFog;

#ifdef VERTEX
void main() {
    vColorAndFog = vec4(aColor.rgb * (0.35 + 0.6 * _Boost), FogAt(PlaceVertex(aPosition)));
}
#else
void main() {
    oColor = vec4(Fogged(min(vColorAndFog.rgb, 1.0), vColorAndFog.a), 1.0);
}
#endif
