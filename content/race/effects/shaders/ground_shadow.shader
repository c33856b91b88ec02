// A rounded blob of shade on a plane. Each kind of shadow component drives one of the properties.
#include "scene.glsl"
#pragma blend Alpha
#pragma cull None
#pragma depth Decal
#pragma queue Decal
#pragma property Color _TintColor #040712FF
#pragma property Color _BaseColor #FFFFFFFF
#pragma property Float _Boost 3  // Full darkness at 3.
#pragma property Texture _MainTex  // Its alpha replaces the rounded shape.

varying vec3 vPlaceAndAlpha;

#ifdef VERTEX
void main() {
    float clearness = Clearness(FogAt(PlaceVertex(aPosition)));
    vPlaceAndAlpha = vec3(aUv * 2.0 - 1.0, _TintColor.a * _BaseColor.a * _Boost / 3.0 * clearness);
}
#else
void main() {
#ifdef HAS_MainTex
    float shape = texture(_MainTex, vPlaceAndAlpha.xy * 0.5 + 0.5).a;
#else
    vec2 squared = vPlaceAndAlpha.xy * vPlaceAndAlpha.xy;
    float shape = 1.0 - smoothstep(0.15, 1.0, dot(squared, squared));
#endif
    oColor = vec4(_TintColor.rgb * _BaseColor.rgb, vPlaceAndAlpha.z * shape);
}
#endif
