/*
 * Turns command-line arguments into the start-up records of a match server, then loads its scene.
 */
#include "app/match_server.h"

#include <iostream>

#include "engine/content/content.h"
#include "engine/content/scene_loading.h"
#include "engine/platform/platform.h"
#include "multiplayer/server/server_starter.h"

namespace app {

bool IsMatchServer(const GameOptions& options) {
    return options.Headless && !options.Arguments.empty();
}

void ReadRecords(std::vector<std::string>& arguments) {
    // Every "-" goes, but the input is read once and its lines land at the end: "- X" with A and B
    // on the input becomes X, A, B.
    if (std::erase(arguments, "-") == 0) return;
    for (std::string record; std::getline(std::cin, record) && !record.empty();) arguments.push_back(record);
}

void StartMatchServer(const GameOptions& options) {
    Platform::Configure({.DataFolder = options.DataFolder, .Arguments = options.Arguments});
    if (!multiplayer::ServerStarter::HasRecords()) throw ArgumentError("ConnectionInfo or LobbyData is null or empty");
    Content::Mount(Platform::ReadOnlyFolder() / "content");
    Scenes::Load("MatchServer");
}

}  // namespace app
