/*
 * Binds the shared options to an object that the caller owns and keeps until the parse is over.
 */
#pragma once

#include <CLI/CLI.hpp>

#include "app/game.h"

namespace app {

/// The options that the game and the test driver share.
inline void AddGameOptions(CLI::App& program, GameOptions& options) {
    const auto checkAddress = [](const std::string& url) {
        const bool isAddress = url.starts_with("http://") || url.starts_with("https://");
        return isAddress ? "" : "An address begins with http:// or https://";
    };
    program.add_option("--server", options.Server, "The game server's address")->type_name("URL")->check(checkAddress);
    program.add_option("--data-dir", options.DataFolder, "Where the game keeps what it saves")->type_name("DIR");
    program.add_option("--size", options.Size, "The screen in pixels")->type_name("WxH")->capture_default_str();
}

}  // namespace app
