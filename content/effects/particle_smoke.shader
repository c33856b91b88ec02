// A lumpy puff, lighter on one side.
#include "particle.glsl"

#ifndef VERTEX
vec2 Shape(vec2 place) {
    float lumps = sin(place.x * 5.0 + 1.0) * sin(place.y * 4.0 + 2.0);
    float inside = 0.85 - dot(place, place) + lumps * 0.14;
    return vec2(0.88 + 0.1 * place.y + 0.05 * lumps, smoothstep(0.0, 0.8, inside));
}
#endif
