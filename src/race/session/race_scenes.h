#pragma once

#include <string_view>

#include "engine/core/handler.h"
#include "engine/scene/component.h"
#include "race/layer.h"

/// The scenes that a race passes through.
namespace race::RaceScenes {

inline constexpr std::string_view Preparation = "GamePlayBoostrap";
inline constexpr std::string_view Race = "GamePlay";
inline constexpr std::string_view Hud = "GamePlayUI";
inline constexpr std::string_view Menu = "scene_Feature";

/// A race is paid for once it has loaded, so that one that cannot be loaded costs nothing.
void PayOnceLoaded(Action<> pay);
/// The race has loaded.
void Pay();

/// Gives up a race that cannot start: logs why, and goes back to the menu. It also deactivates the caller's object, so
/// that the steps beside it neither go on nor fail in their turn.
void Abandon(Weak<Component> caller, std::string_view reason);
/// Whether a race has been given up since the last call.
bool TakeFailure();

}  // namespace race::RaceScenes
