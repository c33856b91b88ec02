// The same, lit at the vertices.
#pragma property Color _NitroColor #2FD4FF
#pragma property Float _NitroEnd 1
#define NITRO
#define PER_VERTEX
#include "car_surface.glsl"
