// A flickering flame on the cone, which starts at the object's origin and is as long as _JetPower.
#include "light.glsl"
#pragma cull None
#pragma property Color _Color #FFFFFF   // At the nozzle.
#pragma property Color _Color1 #2FD4FF  // At the tip.
#pragma property Float _JetPower 1

varying vec2 vAlongAndPhase;

#ifdef VERTEX
void main() {
    float along = aPosition.y + 0.5;
    float flicker = 0.88 + 0.12 * sin(uTime.x * 61.0 + uModel[3].x * 9.0);
    PlaceVertex(vec3(aPosition.x, along * flicker, aPosition.z) * vec3(0.5 + 0.5 * _JetPower, _JetPower, 0.5 + 0.5 * _JetPower));
    vAlongAndPhase = vec2(along, along * 24.0 - mod(uTime.x * 50.0, 6.2832));
}
#else
void main() {
    float along = vAlongAndPhase.x;
    vec3 color = mix(_Color.rgb, _Color1.rgb, min(along * 2.6, 1.0));
    oColor = Light(color, (1.1 - along * 0.7 + 0.15 * sin(vAlongAndPhase.y)) * min(_JetPower * 3.0, 1.0));
}
#endif
