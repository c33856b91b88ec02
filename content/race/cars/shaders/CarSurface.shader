// Car paint and glass, with decals. The game tells a car's shaders apart by "CarSurface" and "Lit" in their names.
#include "car_surface.glsl"
