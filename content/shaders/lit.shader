// The matt surface of most things. Light is worked out at the vertices. Their alpha is how much they need it: at 0 they
// glow.
#include "surface.glsl"

#pragma property Color _Emission #000000

varying vec4 vColorAndFog;

#ifdef VERTEX
void main() {
    vec3 world = PlaceVertex(aPosition);
    vColorAndFog = vec4(VertexColor().rgb * mix(vec3(1.0), LightOn(WorldNormal()), aColor.a), FogAt(world));
}
#else
void main() {
    oColor = vec4(Fogged(Textured(vColorAndFog).rgb + _Emission.rgb, vColorAndFog.a), 1.0);
}
#endif
