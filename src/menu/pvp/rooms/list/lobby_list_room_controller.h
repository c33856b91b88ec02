#pragma once

#include "data/records/matchmaking/lobby.h"
#include "engine/core/dictionary.h"
#include "engine/gui/controls/recycling_list.h"
#include "menu/layer.h"

namespace menu {

/// The rooms that can be joined, as the matchmaking server last named them.
class LobbyListRoomController : public Component {
public:
    DESCRIBED(LobbyListRoomController);

private:
    void WhenCreated() override;

    void OnReceivingLobbyDatas(Dictionary<int, Shared<Lobby>> lobbies);
    void OnClientJoinLobbyRoom(int roomId, const Shared<Client>& client);
    void UpdateListRoom();

    Weak<RecyclingList> roomListContent;
    Weak<SceneObject> emptyListRoomGO;
    Dictionary<int, Shared<Lobby>> _lobbies;
};

/// Those that the player may join, the best first: with a free place, waiting, and with many members.
List<Shared<Lobby>> RoomsToJoin(const Dictionary<int, Shared<Lobby>>& rooms);

}  // namespace menu
