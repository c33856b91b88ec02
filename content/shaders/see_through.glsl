// The part that the unlit transparent shaders share.
#include "surface.glsl"

#pragma cull None
#pragma depth Test
#pragma queue Transparent
#pragma property Float _Alpha 1

varying vec4 vColor;
varying float vFog;

#ifdef VERTEX
void main() {
    vFog = FogAt(PlaceVertex(aPosition));
    vColor = VertexColor() * vec4(1.0, 1.0, 1.0, _Alpha);
}
#endif
