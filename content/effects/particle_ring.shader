// A shock wave: a sharp rim that fades inwards.
#include "particle.glsl"

#ifndef VERTEX
vec2 Shape(vec2 place) {
    float radius = dot(place, place);
    return vec2(1.0, min(radius * radius * radius * 1.7, (1.0 - radius) * 7.0));
}
#endif
