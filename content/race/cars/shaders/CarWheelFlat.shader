#define UNLIT
#include "car_wheel.glsl"
