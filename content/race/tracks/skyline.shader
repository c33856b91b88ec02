// Distant ranges and clouds: behind all that is solid, and thinned into the sky by the vertex's alpha.
#include "scene.glsl"

#pragma cull None
#pragma depth Test
#pragma queue 2510 // Straight after the sky.

varying vec3 vColor;

#ifdef VERTEX
void main() {
    vec3 direction = normalize(aPosition);
    PlaceVertex(aPosition);
    gl_Position.z = gl_Position.w;
    vColor = mix(SkyTowards(direction), aColor.rgb, aColor.a);
}
#else
void main() {
    oColor = vec4(vColor, 1.0);
}
#endif
