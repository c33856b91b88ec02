/*
 * Joins the two voice switches to the saved settings, the voice service and the room's events.
 * Each switch has one handler that saves the choice, brings the toggle and its look into line,
 * stores the choice for the next join and applies it to the running channel. Creation passes
 * through the same handlers, so screen and service start in agreement. The toggles can be used
 * only while the voice channel is that of the current lobby.
 */
#include "menu/pvp/rooms/voice/lobby_voice_chat_handler.h"

#include "data/records/player/setting_config.h"
#include "engine/core/describe.h"
#include "menu/pvp/events.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/user/user_data.h"
#include "services/voice/voice_chat_manager.h"
#include "ui/emotes/quick_chat_shared_properties.h"

namespace menu {
namespace {

constexpr float FlashSeconds = 0.5f;

// An account that is already muted is not recorded a second time.
void OnMuteAParticipant(Weak<ClientInRoom> member) {
    const auto& id = member->Client->AccountId;
    if (!MultiplayData::IsClientBeingMuted(id)) MultiplayData::MuteClientInLobby(id);
}

void OnUnmuteAParticipant(Weak<ClientInRoom> member) {
    MultiplayData::UnmuteClientInLobby(member->Client->AccountId);
}

}  // namespace

DESCRIBE(LobbyVoiceChatHandler, FIELD(MicToggle), FIELD(SpeakerToggle), FIELD(MicIcon), FIELD(MicLook),
         FIELD(SpeakerLook), METHOD(OnMicToggleValueChange), METHOD(OnSpeakerToggleValueChange));

void LobbyVoiceChatHandler::WhenCreated() {
    const auto voice = VoiceChatManager::Instance();
    LoadVoiceChatSetting();
    // The permission is part of the condition, so that opening the room does not ask for it. Only
    // a player who turns the switch on is asked.
    const bool canSpeak = VoiceChatManager::HasMicPermission && voice->IsAvailableMicrophone();
    OnMicToggleValueChange(QuickChatSharedProperties::IsMicSettingEnable() && canSpeak);
    OnSpeakerToggleValueChange(QuickChatSharedProperties::IsSpeakerSettingEnable());

    MultiplayEventManager::OnEnterLobbyRoom += Bind(this, &LobbyVoiceChatHandler::OnPlayerEnterLobby);
    // Before the views, which show what has been recorded.
    MultiplayEventManager::MuteAnLobbyParticipant += Bind(this, &OnMuteAParticipant);
    MultiplayEventManager::UnMuteAnLobbyParticipant += Bind(this, &OnUnmuteAParticipant);
    // Both joining and quitting clear the list, so a mute lasts for one stay in a room.
    MultiplayEventManager::SendServer_JoinLobbyRoom += Bind(this, &MultiplayData::ClearLobbyMutedClients);
    MultiplayEventManager::SendServer_QuitLobbyRoom += Bind(this, &MultiplayData::ClearLobbyMutedClients);
    voice->OnJoinedChannel += Bind(this, &LobbyVoiceChatHandler::OnPlayerJoinedVoiceChatChannel);
    voice->OnRequestMicPermissionResult += Bind(this, &LobbyVoiceChatHandler::OnRequestMicPermissionResult);
}

// The mute flags and the microphone volume go into the settings for joining a channel, while the
// speaker volume is applied at once. The switches are stored as "enabled" and the channel wants
// "muted", hence the negations.
void LobbyVoiceChatHandler::LoadVoiceChatSetting() {
    const auto voice = VoiceChatManager::Instance();
    const float volume = UserData::SettingData()->VoiceChatVolume;
    voice->JoinChannelSetting.IsMuted = !QuickChatSharedProperties::IsMicSettingEnable();
    voice->JoinChannelSetting.IsMutedAudio = !QuickChatSharedProperties::IsSpeakerSettingEnable();
    voice->JoinChannelSetting.MicrophoneVolume = volume;
    voice->SetSpeakerVolume(volume);
}

void LobbyVoiceChatHandler::OnMicToggleValueChange(bool isOn) {
    const auto voice = VoiceChatManager::Instance();
    // Without the permission nothing is saved as on: the request goes out and the toggle falls
    // back to off.
    if (isOn && !VoiceChatManager::HasMicPermission) {
        voice->RequestMicPermission();
        return MicToggle->SetIsOn(false);
    }
    IsMyMicOn = isOn;
    QuickChatSharedProperties::SaveMicSetting(isOn);
    // The call may come from code as well as from the toggle, so the toggle is set here too,
    // without a change event that could lead back into this method.
    MicToggle->SetIsOnWithoutNotify(isOn);
    MicLook->PlayEffect(isOn);
    // Stopped before a new one starts, or turning on twice in a row would leave two routines
    // fighting over the icon's alpha.
    _flashing.Stop();
    if (isOn) _flashing = StartRoutine(MicIconFlashing());

    // The join setting serves the next channel and the direct call the present one; both are
    // needed for the choice to survive a change of room.
    voice->JoinChannelSetting.IsMuted = !isOn;
    voice->SetMicrophoneMute(!isOn);
    isOn ? MultiplayEventManager::OnPlayerStartUsingMic() : MultiplayEventManager::OnPlayerStopUsingMic();
}

void LobbyVoiceChatHandler::OnSpeakerToggleValueChange(bool isOn) {
    const auto voice = VoiceChatManager::Instance();
    QuickChatSharedProperties::SaveSpeakerSetting(isOn);
    SpeakerToggle->SetIsOnWithoutNotify(isOn);
    SpeakerLook->PlayEffect(isOn);
    voice->JoinChannelSetting.IsMutedAudio = !isOn;
    voice->SetSpeakerMute(!isOn);
}

// Runs until its handle is stopped. The icon is lit for 0.5 seconds and dark for 0.5, so a full
// blink takes one second.
Routine LobbyVoiceChatHandler::MicIconFlashing() {
    for (bool isLit = true;; isLit = !isLit) {
        MicIcon->SetAlpha(isLit ? 1.0f : 0.0f);
        co_await WaitSeconds(FlashSeconds);
    }
}

// A channel bears its lobby's id as text, so lobby 42 waits for channel "42". This also runs
// whenever the component is enabled, which covers a lobby entered before that.
void LobbyVoiceChatHandler::OnPlayerEnterLobby() {
    const auto room = std::to_string(MultiplayData::LobbyId());
    LockToggles(VoiceChatManager::Instance()->CurrentChannel() != room);
}

// The settings are loaded again here, so that the speaker volume is also applied once the channel
// has been joined.
void LobbyVoiceChatHandler::OnPlayerJoinedVoiceChatChannel() {
    LockToggles(false);
    LoadVoiceChatSetting();
}

void LobbyVoiceChatHandler::LockToggles(bool isLocked) {
    MicToggle->SetInteractable(!isLocked);
    SpeakerToggle->SetInteractable(!isLocked);
}

void LobbyVoiceChatHandler::OnRequestMicPermissionResult(bool isGranted) {
    OnMicToggleValueChange(isGranted && IsMyMicOn && VoiceChatManager::Instance()->IsAvailableMicrophone());
}

}  // namespace menu
