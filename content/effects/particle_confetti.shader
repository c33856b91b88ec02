// A slip of paper, which catches the light at its upper edge.
#include "particle.glsl"

#ifndef VERTEX
vec2 Shape(vec2 place) {
    return vec2(0.86 + 0.14 * place.y, 1.0);
}
#endif
