#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "app/layer.h"

namespace app {

struct GameOptions {
    std::string Server;                ///< The game server's address. Empty: the deployment's own.
    std::filesystem::path DataFolder;  ///< Empty: the user's XDG data folder.
    std::string Size = "540x960";
    bool Headless = true;
    bool HasHomeServer = false;  ///< Where no address is set, the game runs a server on this machine.
    std::vector<std::string> Arguments;
};

/// Readies a new engine for the game: folders, screen, content, window, sound and the persistent root. Throws with one
/// line for the player.
void PrepareGame(const GameOptions& options);

/// Loads the first scene.
void StartGame();

/// Gives the screen a size such as "540x960". Throws `FormatError` for anything else.
void ResizeScreen(const std::string& size);

}  // namespace app
