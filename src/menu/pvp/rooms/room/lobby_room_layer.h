#pragma once

#include "data/records/matchmaking/lobby.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "menu/pvp/rooms/slots/lobby_room_slot.h"
#include "ui/layers/layer_base.h"
#include "ui/pools/mono_pool.h"

namespace menu {

class LobbyForceReadyListener;
class LobbyRoomMapInfo;
class PopupChangeRoomName;

/// The room in which the player waits for a race: who is there, what will be raced, and what the player may do about
/// it. The matchmaking client opens the screen and says when to draw it anew.
class LobbyRoomLayer : public LayerBase {
public:
    DESCRIBED(LobbyRoomLayer);

    /// Makes it the current room.
    void SetupRoomData(Shared<Lobby> roomData);
    void ShowLayer() override;
    void HideLayer() override;

    /// Leaves the room, as whatever else closes the screen does.
    static void OnQuitLobbyRoom();

private:
    void WhenCreated() override;
    void EachFrame() override;

    void OnReloadRoomData(const Shared<Lobby>& room);
    void SetupSlots(const Lobby& room);
    void SetupButtonState(const Lobby& room);
    void TurnOwnerRoomPower(bool isOwner);

    void OnStartEditRoomName();
    void OnEditRoomName(const String& newName);
    void OnAddBotClicked();
    void OnStartGame();
    /// Once the race's content is on the device.
    void OnReadyClicked();
    void OnUnReadyClicked();
    void OnQuitClicked() { OnQuitLobbyRoom(); }

    /// Begins the wait anew after which the owner's untouched room is dissolved.
    void OnDissolveLobbyTask();

    Weak<Text> roomName;
    Weak<Text> roomId;
    Weak<Text> roomMemberCounter;
    Weak<Button> editRoomNameButton;
    Weak<LobbyRoomSlot> roomSlotPF;
    Weak<SceneObject> clientParent;
    Weak<Button> readyButton;
    Weak<Button> unReadyButton;
    Weak<Button> startGameButton;
    Weak<Button> addBotButton;
    Weak<LobbyRoomMapInfo> mapInfo;
    Weak<PopupChangeRoomName> popupChangeRoomName;
    Weak<LobbyForceReadyListener> lobbyForceReadyListener;

    MonoPool<LobbyRoomSlot> _lobbyRoomSlotHolder;
    float _timeResolveCounter = 0;  ///< Seconds until the room is dissolved; 0 or less for never.
};

}  // namespace menu
