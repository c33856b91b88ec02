#pragma once

#include "engine/math/color.h"
#include "menu/layer.h"

// How the rows of cars and accessories colour a change.
namespace menu {

inline constexpr Color GainColor = Color::FromRgb(0x00FF06);
inline constexpr Color LossColor = Color::FromRgb(0xFF3C3C);

constexpr Color ColorOfChange(float change) {
    return change > 0 ? GainColor : change < 0 ? LossColor : Colors::White;
}

}  // namespace menu
