#pragma once

#include <string>

#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// Tells the player that a loading screen can get no further. Finishes when the player asks to try again.
Task<> ShowRetryNotice();

/// Runs `attempt` until it ends without an error. Each error is logged, and the notice is shown in between.
Task<> KeepTrying(std::string what, Handler<Task<>()> attempt);

/// Covers the change to a showroom, until `HideLoadingScene`.
void ShowLoadingShowRoomScene();
void HideLoadingScene();
/// For a showroom that could not be loaded as it should.
void FadeLoadingScene();

}  // namespace menu
