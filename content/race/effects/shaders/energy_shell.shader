// A see-through body that is bright at its outline: ghosts, shields, afterimages and the meteor's dome.
#include "light.glsl"
#pragma property Color _Color #2FD4FF
#pragma property Float _Alpha 1
#pragma property Float _Display 1   // It closes from its foot to its top as this goes from 0 to 1.
#pragma property Float _Dissolve 0  // At 1 its bands have eaten it up.
#pragma property Float _March 0     // The share of a car's length, from the tail, that has gone.

varying vec3 vRimBandAndShown;

#ifdef VERTEX
void main() {
    vec3 world = PlaceVertex(aPosition);
    float closed = clamp((_Display * 1.5 - WorldNormal().y * 0.5 - 0.5) * 2.0, 0.0, 1.0);
    float kept = clamp((aPosition.z / 4.6 + 0.75 - _March) * 4.0, 0.0, 1.0);
    vRimBandAndShown = vec3(Rim(world), world.y * 7.0 - mod(uTime.x * 9.0, 6.2832), closed * kept * _Alpha * _Color.a);
}
#else
void main() {
    float band = sin(vRimBandAndShown.y);
    float left = clamp(2.0 + band * 0.5 + 0.5 - _Dissolve * 3.0, 0.0, 1.0);
    float strength = 0.18 + 0.06 * band + 0.9 * vRimBandAndShown.x * vRimBandAndShown.x;
    oColor = Light(_Color.rgb, strength * left * vRimBandAndShown.z);
}
#endif
