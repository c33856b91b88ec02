#pragma once

#include <string_view>

#include "engine/scene/component.h"
#include "race/layer.h"

/// The scenes that a race passes through.
namespace race::RaceScenes {

inline constexpr std::string_view Preparation = "GamePlayBoostrap";
inline constexpr std::string_view Race = "GamePlay";
inline constexpr std::string_view Hud = "GamePlayUI";
inline constexpr std::string_view Menu = "scene_Feature";

/// Gives up a race that cannot start: logs why, and goes back to the menu. It also deactivates the caller's object, so
/// that the steps beside it neither go on nor fail in their turn.
void Abandon(Weak<Component> caller, std::string_view reason);

}  // namespace race::RaceScenes
