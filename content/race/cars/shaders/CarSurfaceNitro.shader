// A race car's paint, over which a band of colour sweeps as it collects nitro.
#pragma property Color _NitroColor #2FD4FF
#pragma property Float _NitroEnd 1  // From 0.75 at the nose to -1 behind the tail; at 1 it is out of sight.
#define NITRO
#include "car_surface.glsl"
