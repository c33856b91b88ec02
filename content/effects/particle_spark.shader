// A star of four points.
#include "particle.glsl"

#ifndef VERTEX
vec2 Shape(vec2 place) {
    vec2 away = abs(place);
    float rays = max(1.0 - sqrt(away.x) - sqrt(away.y), 0.0);
    float halo = max(1.0 - 2.0 * dot(place, place), 0.0);
    return vec2(1.0, rays * 2.5 + halo * halo * halo * 0.45);
}
#endif
