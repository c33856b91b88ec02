// A ring that bursts outwards as _ElapsedTime goes from 0 to 1, or with _Gathers closes in from 0 to 2.
#include "gui_light.glsl"
#pragma property Float _ElapsedTime 2
#pragma property Float _Gathers 0

#ifndef VERTEX
float Strength(vec2 place) {
    return Ring(place, mix(_ElapsedTime * 1.2, 1.2 - _ElapsedTime * 0.7, _Gathers)) * 1.5;
}
#endif
