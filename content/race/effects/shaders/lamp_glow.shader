// The halo of a lamp, on a quad or a plane.
#include "light.glsl"
#pragma cull None
#pragma property Color _EmissionColor #FFFFFF
#pragma property Float _Boost 1

varying vec3 vPlaceAndClearness;

#ifdef VERTEX
void main() {
    vPlaceAndClearness = vec3(aUv * 2.0 - 1.0, Clearness(FogAt(PlaceVertex(aPosition))));
}
#else
void main() {
    float inside = max(1.0 - dot(vPlaceAndClearness.xy, vPlaceAndClearness.xy), 0.0);
    oColor = vec4(_EmissionColor.rgb * (inside * inside * _Boost * vPlaceAndClearness.z), 0.0);
}
#endif
