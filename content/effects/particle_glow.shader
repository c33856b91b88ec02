// A soft round light.
#include "particle.glsl"

#ifndef VERTEX
vec2 Shape(vec2 place) {
    float inside = max(1.0 - dot(place, place), 0.0);
    return vec2(1.0, inside * inside * inside);
}
#endif
