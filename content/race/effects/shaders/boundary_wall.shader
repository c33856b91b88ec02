// A fence of slanting bars that stand still in the world, and fade towards its top and its ends.
#include "light.glsl"
#pragma cull None
#pragma property Color _Color #FF4D5E
#pragma property Float _Alpha 1

varying vec3 vPlaceAndBar;

#ifdef VERTEX
void main() {
    vec3 world = PlaceVertex(aPosition);
    vPlaceAndBar = vec3(aUv.x * 2.0 - 1.0, aUv.y, (dot(world, normalize(uModel[0].xyz)) + world.y) * 0.4);
}
#else
void main() {
    float fade = (1.0 - vPlaceAndBar.x * vPlaceAndBar.x) * (1.0 - vPlaceAndBar.y);
    oColor = Light(_Color.rgb, fade * (1.0 + step(0.5, fract(vPlaceAndBar.z))) * _Color.a * _Alpha);
}
#endif
