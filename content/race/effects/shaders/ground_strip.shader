// Bends a mesh that runs from -0.5 to 0.5 along z to a curve, with chevrons that travel along it.
#include "light.glsl"
#pragma cull None
#pragma property Color _Color #2FD4FF
#pragma property Vector _Point1 0 0 0 0
#pragma property Vector _Point2 0 0 1 0
#pragma property Vector _Point3 0 0 2 0
#pragma property Vector _Point4 0 0 3 0
#pragma property Vector _Tangle1 1 0 0 0  // Across the strip, at each point.
#pragma property Vector _Tangle2 1 0 0 0
#pragma property Vector _Tangle3 1 0 0 0
#pragma property Vector _Tangle4 1 0 0 0
#pragma property Vector _Tiling 1 3 0 0
#pragma property Float _Speed 1
#pragma property Float _AddSpeed 0

varying vec2 vPlace;

#ifdef VERTEX
void main() {
    float t = aPosition.z + 0.5, u = 1.0 - t;
    vec4 weights = vec4(u * u * u, 3.0 * u * u * t, 3.0 * u * t * t, t * t * t);
    vec4 across = mat4(_Tangle1, _Tangle2, _Tangle3, _Tangle4) * weights;
    PlaceVertex((mat4(_Point1, _Point2, _Point3, _Point4) * weights + across * aPosition.x).xyz);
    vPlace = vec2(aPosition.x, t) * _Tiling.xy - vec2(0.0, fract(uTime.x * (_Speed + _AddSpeed)));
}
#else
void main() {
    oColor = Light(_Color.rgb, step(0.5, fract(vPlace.y + abs(vPlace.x))) * _Color.a);
}
#endif
