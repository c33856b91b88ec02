#include "car_wheel.glsl"
