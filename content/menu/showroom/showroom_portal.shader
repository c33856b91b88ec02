// The glowing surface that a car passes on its way through the floor. `_Fresnel` closes it from the middle outwards.
#include "scene.glsl"

#pragma blend Additive
#pragma cull None
#pragma property Color _Color #2FD4FF
#pragma property Float _Fresnel 3

varying vec2 vOffset;

#ifdef VERTEX
void main() {
    PlaceVertex(aPosition);
    vOffset = aUv * 2.0 - 1.0;
}
#else
void main() {
    vec2 squared = vOffset * vOffset;
    float outward = min(dot(squared, squared), 1.0);
    float glow = pow(outward, max(_Fresnel + 0.25, 0.02)) * (1.0 - smoothstep(0.75, 1.0, outward));
    oColor = vec4(_Color.rgb, 0.85 * glow);
}
#endif
