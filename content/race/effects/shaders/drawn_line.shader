// A band of light that is drawn out from its start as _Slider goes from 0 to 1.
#include "light.glsl"
#pragma cull None
#pragma property Float _Slider 1

varying vec4 vColor;
varying vec2 vUv;

#ifdef VERTEX
void main() {
    PlaceVertex(aPosition);
    vColor = aColor;
    vUv = aUv;
}
#else
void main() {
    oColor = Light(vColor.rgb, vColor.a * vUv.y * (1.0 - vUv.y) * 4.0 * step(vUv.x, _Slider));
}
#endif
