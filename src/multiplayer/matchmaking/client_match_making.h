#pragma once

#include "data/records/lobby/lobby_room.h"
#include "data/records/matchmaking/participant.h"
#include "engine/scene/component.h"
#include "multiplayer/layer.h"

/// The game's one connection to the matchmaking server. The PvP screens reach it only through the slots of
/// `MultiplayEventManager`, and read the current room in `MultiplayData`. It outlives scenes.
namespace multiplayer::Client_MatchMaking {

/// Fills the slots that the screens call. It does so only once.
void ConnectSlots();

/// Connects, and registers the player. When that has been done, it sends the player's record anew.
Task<> StartClient();
/// Ends the connection without a notice to the screens.
void StopClient();
/// Handles all that has come since the last frame.
void PollEvents();

/// For testers: nothing gets through the connection, either way, until it is lifted.
void SetBlackout(bool isBlackout);

/// The player's id in a room; 0 before the server has given it.
int PeerIdOnServer();
Shared<data::ClientData> GetClientData();
/// Of the PvP data, which the server compares with its own.
String GetVersion();

}  // namespace multiplayer::Client_MatchMaking

namespace multiplayer {

/// Polls the matchmaking client. It belongs in scenes in which the room may change, which a race's may not.
class ClientBehaviour : public Component {
public:
    DESCRIBED(ClientBehaviour);

private:
    void WhenCreated() override { Client_MatchMaking::ConnectSlots(); }
    void EachFrame() override { Client_MatchMaking::PollEvents(); }
};

}  // namespace multiplayer
