#pragma once

#include <CLI/CLI.hpp>

#include "app/game.h"

namespace app {

/// The options that the game and the test driver share.
inline void AddGameOptions(CLI::App& program, GameOptions& options) {
    program.add_option("--server", options.Server, "The game server's address")->type_name("URL");
    program.add_option("--data-dir", options.DataFolder, "Where the game keeps what it saves")->type_name("DIR");
    program.add_option("--size", options.Size, "The screen in pixels")->type_name("WxH")->capture_default_str();
}

}  // namespace app
