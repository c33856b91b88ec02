// A bubble that is clear in the middle and bright at its edge, with bands that climb it.
#include "scene.glsl"

#pragma blend Premultiplied
#pragma depth Test
#pragma queue Transparent
#pragma property Color _Color #FFFFFF
#pragma property Vector _Tiling 1 1 0 0  // The third number shifts the bands.

varying vec2 vEdgeAndBand;

#ifdef VERTEX
void main() {
    vec3 world = PlaceVertex(aPosition);
    float facing = abs(dot(WorldNormal(), normalize(uCameraPosition.xyz - world)));
    vEdgeAndBand = vec2(1.0 - facing, world.y * 7.0 - mod(uTime.x * 9.0, 6.2832) - _Tiling.z * 6.2832);
}
#else
void main() {
    float strength = 0.16 + 0.06 * sin(vEdgeAndBand.y) + 0.9 * vEdgeAndBand.x * vEdgeAndBand.x;
    oColor = vec4(_Color.rgb, 0.6) * strength * _Color.a;
}
#endif
