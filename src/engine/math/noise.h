#pragma once

namespace engine::Math {

/// Smooth noise from 0 to 1, with features about one unit wide. It is 0.5 where both coordinates are whole.
float PerlinNoise(float x, float y);

}  // namespace engine::Math
