// A dart of light whose right end leads.
#include "particle.glsl"

#ifndef VERTEX
vec2 Shape(vec2 place) {
    float across = 1.0 - place.y * place.y;
    return vec2(1.0, across * across * min(0.62 + 0.62 * place.x, (1.0 - place.x) * 5.0));
}
#endif
