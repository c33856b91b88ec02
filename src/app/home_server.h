#pragma once

#include "app/layer.h"

/// The game server on the player's own machine, for a game that has no other. All games of one user share it, whatever
/// their data folders: the first starts it, and it ends after the last. Its accounts lie beside the usual game's data.
namespace app::HomeServer {

/// Until the engine ends. The game plays offline while the server does not come up. When it dies, the game starts
/// another.
void Join();

/// Writes the remote configuration that opens the shop's banner, which is closed without one, unless there is any that
/// has not run out.
void OpenBanner();

}  // namespace app::HomeServer
