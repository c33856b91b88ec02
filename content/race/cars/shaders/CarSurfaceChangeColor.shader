// A garage car's paint, which turns into the one whose properties end in New as _Slider goes from 0 to 1.
#pragma property Float _Slider 0
#pragma property Vector _Center 0 0 0 0
#pragma property Texture _RimTex  // Red holds the change back.
#pragma property Color _BaseNew #FFFFFF
#pragma property Color _ColorNew #FFFFFF
#pragma property Color _EmissionNew #000000
#pragma property Float _SmoothnessLowerNew 0.8
#pragma property Float _SmoothnessUpperNew 0.8
#pragma property Float _MetallicNew 0.2
#pragma property Float _FresnelNew 0.5
#define FADES
#include "car_surface.glsl"
