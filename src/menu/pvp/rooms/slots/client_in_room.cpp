/*
 * Shows a player in a room, with icons for being muted and for speaking. The view subscribes once,
 * when created, but can be given another player by Setup, so each handler checks on arrival
 * whether the event concerns whoever is shown now. IsMuted links the two icons: while it is set,
 * speaking does not light the microphone.
 */
#include "menu/pvp/rooms/slots/client_in_room.h"

#include "engine/core/describe.h"
#include "engine/platform/input.h"
#include "menu/pvp/events.h"
#include "menu/pvp/open.h"
#include "menu/pvp/rooms/slots/popup_lobby_room_action.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/voice/voice_chat_manager.h"

namespace menu {

DESCRIBE(ClientInRoom, FIELD(ownerRoomCheck), FIELD(mutedIcon), FIELD(micStateIcon));
DESCRIBE(BotInRoom);

void ClientInRoom::WhenCreated() {
    // These events name a view, and every subscribed view hears them, so only the one named may
    // react.
    const auto follow = [this](auto& slot, bool isMuted) {
        slot += Bind(this, [=, this](Weak<ClientInRoom> target) {
            if (target == Weak(this)) ShowMuted(isMuted);
        });
    };
    follow(MultiplayEventManager::MuteAnLobbyParticipant, true);
    follow(MultiplayEventManager::UnMuteAnLobbyParticipant, false);

    // The events about one's own microphone carry no argument; the view that shows this device's
    // player picks them up.
    const auto followOwn = [this](auto& slot, bool isMuted) {
        slot += Bind(this, [=, this] {
            if (IsThisMyself()) ShowMuted(isMuted);
        });
    };
    followOwn(MultiplayEventManager::OnPlayerStopUsingMic, true);
    followOwn(MultiplayEventManager::OnPlayerStartUsingMic, false);

    if (const auto voice = VoiceChatManager::Instance())
        voice->OnUserSpeaking += Bind(this, &ClientInRoom::OnClientSpeaking);
}

void ClientInRoom::Setup(Shared<data::Client> client, bool isRoomOwner, MemberState state) {
    // Must come first, because IsThisMyself reads it below.
    Client = std::move(client);
    ShowMember(*Client->Data, state);
    nickName->SetColor(IsThisMyself() ? Colors::Green : Colors::White);
    ownerRoomCheck->SetActive(isRoomOwner);

    const auto voice = VoiceChatManager::Instance();
    // One's own state comes from the voice channel's setting, and counts as not muted without a
    // voice manager. For others it is looked up by account.
    ShowMuted(IsThisMyself() ? voice && voice->JoinChannelSetting.IsMuted
                             : MultiplayData::IsClientBeingMuted(Client->AccountId));
}

bool ClientInRoom::IsThisMyself() const {
    // GetClientPeerId is a callback that may not be set; until it is, no view counts as oneself.
    return Client && MultiplayEventManager::GetClientPeerId && Client->Id == MultiplayEventManager::GetClientPeerId();
}

void ClientInRoom::ShowLobbyPopup() {
    if (!Client || IsThisMyself()) return;
    ShowPopupLobbyRoomAction({.ClientInRoom = this, .ShowPosition = Input::PointerPosition()});
}

void ClientInRoom::ShowMuted(bool isMuted) {
    IsMuted = isMuted;
    mutedIcon->SetActive(isMuted);
    // Put out on unmuting too: the icon then waits for the next speaking event.
    micStateIcon->SetActive(false);
}

void ClientInRoom::OnClientSpeaking(const std::string& accountId, bool isSpeaking) {
    if (!IsMuted && Client && Client->AccountId == accountId) micStateIcon->SetActive(isSpeaking);
}

}  // namespace menu
