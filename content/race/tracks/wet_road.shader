// The "road" after rain: where its texture is dark, it mirrors the sky.
#include "surface.glsl"

varying vec4 vColorAndFog;
varying vec3 vMirrored;

#ifdef VERTEX
void main() {
    vec3 world = PlaceVertex(aPosition);
    vec3 light = mix(vec3(1.0), LightOn(WorldNormal()), aColor.a);
    vec3 fromCamera = normalize(world - uCameraPosition.xyz);
    vColorAndFog = vec4(VertexColor().rgb * light * 2.0, FogAt(world));
    // The lit horizon reaches further into a puddle than into the sky.
    vMirrored = mix(SkyTowards(vec3(fromCamera.x, -fromCamera.y, fromCamera.z)), uHorizon.rgb * 1.6, 0.6);
}
#else
void main() {
    vec3 wear = Textured(vec4(1.0)).rgb;
    float wetness = clamp(1.0 - 2.4 * wear.g, 0.0, 0.85);
    vec3 color = mix(vColorAndFog.rgb * wear, vMirrored, wetness);
    oColor = vec4(Fogged(color, vColorAndFog.a), 1.0);
}
#endif
