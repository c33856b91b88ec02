// Tinted glass. The alpha of its colour says how much it hides; what it mirrors is laid on top.
#include "gloss.glsl"

#pragma blend Premultiplied
#pragma depth Test
#pragma queue Transparent
#pragma property Color _Color #0E1526C8
#pragma property Float _Alpha 1
#pragma property Float _Fresnel 0.7

varying vec3 vNormal;
varying vec3 vToCamera;
varying float vFog;

#ifdef VERTEX
void main() {
    vec3 world = PlaceVertex(aPosition);
    vNormal = WorldNormal();
    vToCamera = uCameraPosition.xyz - world;
    vFog = FogAt(world);
}
#else
void main() {
    vec3 normal = normalize(vNormal);
    vec3 toCamera = normalize(vToCamera);
    vec3 mirrored = reflect(-toCamera, normal);
    float grazing = Grazing(normal, toCamera);
    vec4 color = mix(vec4(_Color.rgb, 1.0) * _Color.a, vec4(Surroundings(mirrored, 1.0, grazing), 1.0),
                     0.18 + _Fresnel * grazing);
    color.rgb += uSunColor.rgb * Highlight(mirrored, 1.0);
    oColor = vec4(mix(uHorizon.rgb * color.a, color.rgb, Clearness(vFog)), color.a) * _Alpha;
}
#endif
