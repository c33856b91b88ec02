// Spectators, who jump now and then. A vertex's alpha is when its person does, as a share of the time between two jumps.
#include "scene.glsl"

varying vec4 vColorAndFog;

#ifdef VERTEX
void main() {
    float air = clamp(fract(uTime.x * 0.9 + aColor.a) * 2.5, 0.0, 1.0);
    vec3 world = PlaceVertex(aPosition + vec3(0.0, 1.6 * air * (1.0 - air), 0.0));
    vColorAndFog = vec4(aColor.rgb * max(LightOn(WorldNormal()), vec3(0.8)), FogAt(world));
}
#else
void main() {
    oColor = vec4(Fogged(vColorAndFog.rgb, vColorAndFog.a), 1.0);
}
#endif
