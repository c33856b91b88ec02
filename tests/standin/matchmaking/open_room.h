#pragma once

#include "data/records/matchmaking/lobby.h"
#include "data/records/matchmaking/match_settings.h"
#include "tests/standin/matchmaking/linked_player.h"
#include "tests/support/game/local_server.h"

namespace standin {

/// Connects the player to the matchmaker, without a game, and opens a custom room. `run` lets seconds pass.
template <class Run>
int OpenRoom(LinkedPlayer& owner, test::LocalServer& server, const std::string& accountId, std::string token, Run run) {
    // The five finished races are on the account before Connect, so they are in place whatever is
    // looked up on entry.
    server.Change(accountId, [](auto& account) { account.Player->TotalPvPRaceFinished = 5; });
    owner.Token = std::move(token);
    owner.Connect(server.Options.Port);
    run(0.2);
    owner.Do(ClientCommand::CreateLobby, LobbySettingData{.MaxVehicle = 5,
                                                          .NumberOfLaps = 2,
                                                          .MapId = -1,
                                                          .RaceId = -1,
                                                          .NetMultiPlayMode = NetMultiPlayMode::Classic});
    run(0.2);
    // Listen has to follow the pause: the id is read from the EnterLobby answer, which needs those
    // seconds to come.
    owner.Listen();
    return owner.Heard(ClientRemote::EnterLobby).Get<Shared<Lobby>>()->Id;
}

}  // namespace standin
