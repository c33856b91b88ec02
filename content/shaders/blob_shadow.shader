// A soft patch of shade that fills the texture coordinates of a plane. It may lie right on the ground.
#include "scene.glsl"

#pragma blend Alpha
#pragma cull None
#pragma depth Decal
#pragma queue Decal
#pragma property Color _Color #060A18A8
#pragma property Float _Alpha 1
#pragma property Float _Squareness 0  // 0 is round, 1 suits a car.

varying vec3 vOffsetAndAlpha;

#ifdef VERTEX
void main() {
    float clear = Clearness(FogAt(PlaceVertex(aPosition)));
    vOffsetAndAlpha = vec3(aUv * 2.0 - 1.0, _Color.a * _Alpha * aColor.a * clear);
}
#else
void main() {
    vec2 squared = vOffsetAndAlpha.xy * vOffsetAndAlpha.xy;
    float outward = mix(squared.x + squared.y, dot(squared, squared), _Squareness);
    oColor = vec4(_Color.rgb, vOffsetAndAlpha.z * (1.0 - smoothstep(0.1, 1.0, outward)));
}
#endif
