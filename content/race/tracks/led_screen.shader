// The gantry's screen: dark, until its horizontal offset draws a band of light across it.
#include "scene.glsl"

#pragma property Color _Color #0E1526
#pragma property Color _Emission #2F7BFF
#pragma property Vector _Tiling 0.3 1 1.35 0

varying vec2 vPlaceAndFog;

#ifdef VERTEX
void main() {
    vPlaceAndFog = vec2(aUv.x * _Tiling.x + _Tiling.z, FogAt(PlaceVertex(aPosition)));
}
#else
void main() {
    oColor = vec4(Fogged(mix(_Color.rgb, _Emission.rgb, smoothstep(1.65, 2.0, vPlaceAndFog.x)), vPlaceAndFog.y), 1.0);
}
#endif
