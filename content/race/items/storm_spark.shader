// Sparks that end where their dome does.
#pragma property Vector _MagentCenter 0 0 0 0
#pragma property Float _MaskDistanceOS 1000

#define SHARE_AT(world) clamp((_MaskDistanceOS - distance(world, _MagentCenter.xyz)) * 2.0, 0.0, 1.0)
#include "particle.glsl"

#ifndef VERTEX
vec2 Shape(vec2 place) {
    vec2 away = abs(place);
    float rays = max(1.0 - sqrt(away.x) - sqrt(away.y), 0.0);
    return vec2(1.0, rays * 3.0);
}
#endif
