/*
 * Switches a place in a room between empty, player and bot. Each of the three setters replaces the
 * tap action along with what is visible, so a place never keeps the action of whoever was there
 * before.
 */
#include "menu/pvp/rooms/slots/lobby_room_slot.h"

#include "engine/core/describe.h"
#include "engine/platform/input.h"
#include "menu/pvp/open.h"
#include "menu/pvp/rooms/slots/popup_lobby_room_action.h"
#include "services/multiplayer/multiplay_data.h"

namespace menu {

DESCRIBE(LobbyRoomSlot, FIELD(clientInRoom), FIELD(botInRoom), FIELD(clickEventDetect), FIELD(addClientButton),
         FIELD(waitingGO), METHOD(OnClick), METHOD(ShowInvitePopup));

void LobbyRoomSlot::SetEmptyData() {
    SetTap({});
    clientInRoom->SetActive(false);
    botInRoom->SetActive(false);
    const bool isOwner = MultiplayData::IsClientRoomOwner();
    addClientButton->GetObject()->SetActive(isOwner);
    waitingGO->SetActive(!isOwner);
}

void LobbyRoomSlot::SetClientData(Shared<Client> client, bool isOwner, MemberState state) {
    SetTap(Bind(clientInRoom, &ClientInRoom::ShowLobbyPopup));
    ShowTaken(false);
    clientInRoom->Setup(std::move(client), isOwner, state);
}

void LobbyRoomSlot::SetBotData(Shared<Bot> bot, MemberState state) {
    // The bot is captured by shared pointer, so the tap still means this bot if the view changes.
    // ClientInRoom stays unset, which is how the popup recognises a bot.
    const auto showActions = [bot] {
        ShowPopupLobbyRoomAction({.ShowPosition = Input::PointerPosition(), .PvPBotData = bot});
    };
    SetTap(MultiplayData::IsClientRoomOwner() ? Action<>(showActions) : Action<>());
    ShowTaken(true);
    botInRoom->SetupData(bot, state);
}

void LobbyRoomSlot::ShowInvitePopup() {
    ShowPopupLobbyInvite();
}

void LobbyRoomSlot::SetTap(Action<> onTap) {
    _onTap = std::move(onTap);
    // An empty action turns the button off. OnClick relies on this, as it calls _onTap without
    // looking.
    clickEventDetect->SetInteractable(static_cast<bool>(_onTap));
}

void LobbyRoomSlot::ShowTaken(bool isByBot) {
    addClientButton->GetObject()->SetActive(false);
    // Both signs of a free place go, whichever of them SetEmptyData had shown.
    waitingGO->SetActive(false);
    clientInRoom->SetActive(!isByBot);
    botInRoom->SetActive(isByBot);
}

}  // namespace menu
