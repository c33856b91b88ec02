// A pickup that spins and bobs by itself, so that a track full of them costs no frame callbacks.
#include "scene.glsl"

#pragma property Float _Spin 2.2  // Radians a second.

varying vec4 vColorAndFog;

#ifdef VERTEX
void main() {
    float angle = uTime.x * _Spin + uModel[3].x * 0.3;
    mat3 turn = mat3(cos(angle), 0.0, -sin(angle), 0.0, 1.0, 0.0, sin(angle), 0.0, cos(angle));
    vec3 world = PlaceVertex(turn * aPosition + vec3(0.0, 0.12 * sin(angle * 1.5), 0.0));
    vec3 light = LightOn(normalize(uNormalMatrix * (turn * aNormal)));
    vColorAndFog = vec4(aColor.rgb * (0.6 + 0.45 * light), FogAt(world));
}
#else
void main() {
    oColor = vec4(Fogged(vColorAndFog.rgb, vColorAndFog.a), 1.0);
}
#endif
