// The matt surface of most things. Light is worked out at the vertices.
#include "surface.glsl"

#pragma property Color _Emission #000000

varying vec4 vColorAndFog;

#ifdef VERTEX
void main() {
    vec3 world = PlaceVertex(aPosition);
    vColorAndFog = vec4(VertexColor().rgb * LightOn(WorldNormal()), FogAt(world));
}
#else
void main() {
    oColor = vec4(Fogged(Textured(vColorAndFog).rgb + _Emission.rgb, vColorAndFog.a), 1.0);
}
#endif
