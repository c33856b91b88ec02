// Satin plastic and metal, lit at the vertices.
#include "gloss.glsl"

varying vec4 vColorAndFog;

#ifdef VERTEX
void main() {
    vec3 world = PlaceVertex(aPosition);
    vec3 color = Polished(aColor.rgb, WorldNormal(), normalize(uCameraPosition.xyz - world), 0.22, 0.1, 0.4);
    vColorAndFog = vec4(color, FogAt(world));
}
#else
void main() {
    oColor = vec4(Fogged(vColorAndFog.rgb, vColorAndFog.a), 1.0);
}
#endif
