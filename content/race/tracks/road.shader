// The ground that cars race on, lit as by the "lit" shader. Its texture is neutral at mid-grey, so that it can brighten
// the colours as well as wear them.
#include "surface.glsl"

varying vec4 vColorAndFog;

#ifdef VERTEX
void main() {
    vec3 world = PlaceVertex(aPosition);
    vColorAndFog = vec4(VertexColor().rgb * mix(vec3(1.0), LightOn(WorldNormal()), aColor.a) * 2.0, FogAt(world));
}
#else
void main() {
    oColor = vec4(Fogged(Textured(vColorAndFog).rgb, vColorAndFog.a), 1.0);
}
#endif
