#pragma once

#include "engine/gui/controls/button.h"
#include "menu/pvp/rooms/slots/client_in_room.h"

namespace menu {

/// A place in a room: free, or taken by a player or a bot. It decides what a tap on it does.
class LobbyRoomSlot : public Component {
public:
    DESCRIBED(LobbyRoomSlot);

    void SetEmptyData();
    void SetClientData(Shared<Client> client, bool isOwner, MemberState state);
    void SetBotData(Shared<Bot> bot, MemberState state);

private:
    void OnClick() { _onTap(); }
    void ShowInvitePopup();
    void SetTap(Action<> onTap);
    void ShowTaken(bool isByBot);

    Weak<ClientInRoom> clientInRoom;
    Weak<BotInRoom> botInRoom;
    Weak<Button> clickEventDetect;
    Weak<Button> addClientButton;  ///< For the owner.
    Weak<SceneObject> waitingGO;   ///< What the others see in a free place.
    Action<> _onTap;
};

}  // namespace menu
