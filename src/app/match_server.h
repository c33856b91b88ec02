#pragma once

#include "app/game.h"

namespace app {

/// Whether the command line asks for a match server in place of the game.
bool IsMatchServer(const GameOptions& options);

/// Puts the lines of the standard input, up to an empty one, in the place of an argument "-".
void ReadRecords(std::vector<std::string>& arguments);

/// Readies a new engine for that and loads its scene. Throws without the start-up records of a match.
void StartMatchServer(const GameOptions& options);

}  // namespace app
