/*
 * Passes the chosen mode on to GameStatic and keeps no copy; creating the controller overwrites
 * the earlier mode with PvP.
 */
#include "services/race/game_mode_controller.h"

#include "engine/core/describe.h"
#include "services/race/game_static.h"

namespace services {

DESCRIBE(GameModeController);

void GameModeController::SetGameMode(GameMode mode) {
    GameStatic::SetNetwork(mode);
    Log::Info("Set GameMode: {}", EnumName(mode));
}

void GameModeController::WhenCreated() {
    MonoSingleton::WhenCreated();
    SetGameMode(GameMode::PvP);
}

}  // namespace services
