#pragma once

#include "engine/tasks/task.h"
#include "menu/layer.h"

// The showroom takes the place of the menu's scene, behind the loading screen.

namespace menu::ShowRoomUtilities {

inline constexpr const char* WorldScene = "ShowRoom";
inline constexpr const char* ScreenScene = "ShowRoomUI";
inline constexpr const char* CarScene = "ShowRoomCarView";

/// The showroom that `Current().CurrentShowRoomData` names then loads by itself.
Task<> LoadingMainMenuToShowRoom();
/// The menu takes the loading screen away.
Task<> ExitToMainMenu();

}  // namespace menu::ShowRoomUtilities
