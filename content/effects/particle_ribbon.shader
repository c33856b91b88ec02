// A band with soft edges, for trails and lines.
#include "particle.glsl"

#ifndef VERTEX
vec2 Shape(vec2 place) {
    float across = 1.0 - place.y * place.y;
    return vec2(1.0, across * across);
}
#endif
