// Arcs that crawl over a body.
#include "light.glsl"
#pragma property Color _Color #5C7DFF

varying vec4 vPlaceAndRim;

#ifdef VERTEX
void main() {
    vPlaceAndRim = vec4(aPosition * 3.0 + mod(floor(uTime.x * 14.0), 17.0), Rim(PlaceVertex(aPosition)));
}
#else
void main() {
    vec3 place = vPlaceAndRim.xyz;
    float arc = max(1.0 - abs(sin(place.z + sin(place.x * 2.3) + sin(place.y * 3.1))) * 5.0, 0.0);
    oColor = Light(_Color.rgb + arc * 0.5, arc + 0.1 + vPlaceAndRim.w * vPlaceAndRim.w * 0.6);
}
#endif
