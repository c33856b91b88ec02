#pragma once

#include <algorithm>

#include "engine/math/vector.h"

namespace engine {

/// The share of a screen's width and height at which a moving 3D picture looks sharp. Finer screens, of tablets and of
/// large windows, would only cost more.
inline float SharpPictureScale(Vector2 screen) {
    constexpr float sharpSide = 1080;  // Of the shorter side.
    return std::min(sharpSide / std::max(std::min(screen.x, screen.y), 1.0f), 1.0f);
}

}  // namespace engine
