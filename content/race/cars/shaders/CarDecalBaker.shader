// Draws a mesh laid out by its texture coordinates, with a decal's pictures on black.
#pragma cull None
#pragma depth Off
#pragma blend Additive  // Faces that share their texture coordinates must not wipe each other out.
#pragma property Matrix _AB
#pragma property Matrix _AD
#define DECAL_EDGES
#include "car_decal.glsl"

#ifdef VERTEX
void main() {
    gl_Position = uWorldToClip * vec4(aUv, 0.0, 1.0);
    PlaceDecals(aPosition, aNormal);
}
#else
void main() {
    oColor = vec4(WithDecals(vec3(0.0)), 1.0);
}
#endif
