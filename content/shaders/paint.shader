// Glossy paint and metal, with the sun's highlight and the sky mirrored in it.
#include "surface.glsl"
#include "gloss.glsl"

#pragma property Color _Emission #000000
#pragma property Float _Smoothness 0.8
#pragma property Float _Metallic 0.2  // Metal mirrors more, and in its own colour.
#pragma property Float _Fresnel 0.6   // How much more the edges mirror.

varying vec4 vColorAndFog;

vec3 Painted(vec3 color, vec3 normal, vec3 toCamera) {
    return Polished(color, normal, toCamera, _Smoothness, _Metallic, _Fresnel) + _Emission.rgb;
}

#if QUALITY > 0
varying vec3 vNormal;
varying vec3 vToCamera;
#endif

#ifdef VERTEX
void main() {
    vec3 world = PlaceVertex(aPosition);
    vColorAndFog = vec4(VertexColor().rgb, FogAt(world));
#if QUALITY > 0
    vNormal = WorldNormal();
    vToCamera = uCameraPosition.xyz - world;
#else
    vColorAndFog.rgb = Painted(vColorAndFog.rgb, WorldNormal(), normalize(uCameraPosition.xyz - world));
#endif
}
#else
void main() {
    vec3 color = Textured(vColorAndFog).rgb;
#if QUALITY > 0
    color = Painted(color, normalize(vNormal), normalize(vToCamera));
#endif
    oColor = vec4(Fogged(color, vColorAndFog.a), 1.0);
}
#endif
