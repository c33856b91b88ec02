// A ring around a round button. _Anim 0 holds it, 1 draws it in, and 2 sends it out; at _Slider 1 it has gone.
#include "gui_light.glsl"
#pragma property Float _Anim 2
#pragma property Float _Slider 1

#ifndef VERTEX
float Strength(vec2 place) {
    float radius = _Anim < 0.5 ? 0.7 : _Anim < 1.5 ? 1.0 - _Slider * 0.6 : 0.4 + _Slider * 0.42;
    return Ring(place, radius) * min((1.0 - _Slider) * 6.0, 1.2);
}
#endif
