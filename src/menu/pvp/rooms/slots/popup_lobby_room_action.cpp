/*
 * Opens a popup of actions on one member of a room and carries out the chosen one. The friend
 * status is awaited before the layer opens, because SetupData needs it to choose the buttons. From
 * then on, the presence of _client tells a player from a bot. The popup also closes by itself when
 * the player it is about leaves the room.
 */
#include "menu/pvp/rooms/slots/popup_lobby_room_action.h"

#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "menu/profile/open.h"
#include "menu/pvp/events.h"
#include "menu/pvp/open.h"
#include "menu/shared/players/blocking.h"
#include "net/store/social/friends.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/voice/voice_chat_manager.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/response_cover.h"

namespace menu {
namespace {

Shared<Client> ClientOf(const PopupLobbyRoomActionData& data) {
    // Null for a bot, whose data names no view, and also for a view that has no player yet.
    return data.ClientInRoom ? data.ClientInRoom->Client : nullptr;
}

}  // namespace

DESCRIBE(PopupLobbyRoomAction, FIELD(playerName), FIELD(profileUserButton), FIELD(unBlockButton),
         FIELD(kickClientButton), FIELD(muteButton), FIELD(unMuteButton), FIELD(place), METHOD(ShowUserProfile),
         METHOD(OnClickUnBlock), METHOD(KickClient), METHOD(OnClickMuteUser), METHOD(OnClickUnmuteUser),
         METHOD(ClosePopup));

void PopupLobbyRoomAction::WhenCreated() {
    LayerBase::WhenCreated();
    MultiplayEventManager::OnClientLeaveLobbyRoom += Bind(this, &PopupLobbyRoomAction::OnClientLeaveLobbyRoom);
}

void PopupLobbyRoomAction::SetupData(const PopupLobbyRoomActionData& data, FriendStatus status) {
    // The view and its player are kept separately: the view may later show somebody else, while
    // _client remains the one who was tapped.
    _clientInRoom = data.ClientInRoom;
    _client = ClientOf(data);
    _botData = data.PvPBotData;

    playerName->SetText(_client ? EscapeRichText(_client->Data->ProfileData->Name) : "Bot");
    // Block hides the profile and offers the unblock button instead, while Blocked leaves the
    // profile button visible but dead. A bot has neither profile nor mute buttons, so only the
    // owner's kick button can remain.
    profileUserButton->GetObject()->SetActive(_client && status != FriendStatus::Block);
    profileUserButton->SetInteractable(status != FriendStatus::Blocked);
    unBlockButton->GetObject()->SetActive(status == FriendStatus::Block);
    kickClientButton->GetObject()->SetActive(MultiplayData::IsClientRoomOwner());
    const bool isMuted = _client && MultiplayData::IsClientBeingMuted(_client->AccountId);
    muteButton->GetObject()->SetActive(_client && !isMuted);
    unMuteButton->GetObject()->SetActive(isMuted);
    place->PlaceAt(data.ShowPosition);
}

void PopupLobbyRoomAction::OnClientLeaveLobbyRoom(const Shared<Client>& client) {
    // The subscription lasts longer than one showing, so a popup that is not active has to ignore
    // the event.
    if (IsActive() && client && _client && client->AccountId == _client->AccountId) ClosePopup();
}

void PopupLobbyRoomAction::ShowUserProfile() {
    ClosePopup();
    // _client is read after closing, here and in the other actions, so closing must not clear it.
    QuorUtils::GoToOtherPlayerProfile(_client->AccountId);
}

void PopupLobbyRoomAction::OnClickUnBlock() {
    ClosePopup();
    AskToUnblock(_client->AccountId);
}

void PopupLobbyRoomAction::KickClient() {
    const int room = MultiplayData::LobbyId();
    if (_client) {
        MultiplayEventManager::SendServer_OnKickPlayerLobby(room, _client->Id);
    } else {
        // Without a player, the data must have held a bot.
        MultiplayEventManager::SendServer_OnKickBotLobby(room, _botData->Id);
    }
    ClosePopup();
}

void PopupLobbyRoomAction::SetMuted(bool isMuted) {
    ClosePopup();
    // The views move up when somebody leaves.
    if (!_clientInRoom->Client || _clientInRoom->Client->AccountId != _client->AccountId) return;

    const auto& tell =
        isMuted ? MultiplayEventManager::MuteAnLobbyParticipant : MultiplayEventManager::UnMuteAnLobbyParticipant;
    // ClientInRoom listens to this event and changes its icon; the voice manager, where there is
    // one, is told separately.
    tell(_clientInRoom);
    if (const auto voice = VoiceChatManager::Instance()) voice->SetUserMuted(_client->AccountId.Str(), isMuted);
}

void PopupLobbyRoomAction::ClosePopup() {
    CloseLayer(LayerType::PopupLobbyRoomAction);
}

// The data is taken by value because the coroutine is suspended while the status is fetched, and a
// reference could outlive the caller's object.
Task<> ShowPopupLobbyRoomAction(PopupLobbyRoomActionData data, Action<> onDone) {
    const auto client = ClientOf(data);
    const ResponseCover cover;
    const auto status = client ? co_await DataManagerStatic::GetFriendStatus(client->AccountId) : FriendStatus::None;
    // The player may have given up during the wait, and then no popup opens.
    if (cover.IsGivenUp()) co_return;
    co_await OpenLayer<PopupLobbyRoomAction>(
        ShowLayerData::NormalPopup(LayerType::PopupLobbyRoomAction),
        [=](PopupLobbyRoomAction& popup) { popup.SetupData(data, status); }, onDone);
}

}  // namespace menu
