#include "race/hud/chat/in_game_voice_chat_handler.h"

#include "common/events/channels.h"
#include "data/records/player/setting_config.h"
#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "net/store/player.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/user/user_data.h"
#include "services/voice/voice_chat_manager.h"
#include "ui/emotes/quick_chat_shared_properties.h"

namespace race {

DESCRIBE(InGameVoiceChatHandler, FIELD(MicToggle), FIELD(SpeakerToggle), FIELD(MicIcon), FIELD(SpeakerIcon),
         FIELD(MicOnIcon), FIELD(MicOffIcon), FIELD(SpeakerOnIcon), FIELD(SpeakerOffIcon),
         FIELD(VoiceSpeakingIconColor), FIELD(VoiceOnIconColor), FIELD(VoiceOffIconColor),
         FIELD(PermissionPopupCanvasGroup), FIELD(PermissionPopupStayDuration), FIELD(PermissionPopupFadeDuration),
         METHOD(StartMicIconAnimation));

void InGameVoiceChatHandler::LoadAndHandleSettingData() {
    IsMyMicOn = QuickChatSharedProperties::IsMicSettingEnable();
    MicToggle->SetIsOnWithoutNotify(IsMyMicOn);
    OnMicToggleValueChange(IsMyMicOn);
    SpeakerToggle->SetIsOnWithoutNotify(QuickChatSharedProperties::IsSpeakerSettingEnable());
    OnSpeakerToggleValueChange(SpeakerToggle->IsOn());

    const auto voice = VoiceChatManager::Instance();
    const float volume = UserData::SettingData()->VoiceChatVolume;
    voice->SetSpeakerVolume(volume);
    voice->JoinChannelSetting.MicrophoneVolume = volume;
    voice->JoinChannelSetting.IsMuted = !IsMyMicOn;
    voice->JoinChannelSetting.IsMutedAudio = !IsMySpeakerOn;
}

void InGameVoiceChatHandler::OnMicToggleValueChange(bool isOn) {
    const auto voice = VoiceChatManager::Instance();
    if (isOn && !voice->IsAvailableMicrophone()) return ShowPermissionPopup();

    IsMyMicOn = isOn;
    QuickChatSharedProperties::SaveMicSetting(isOn);
    if (!isOn) _flashing.Stop();
    voice->SetMicrophoneMute(!isOn);
    isOn ? MultiplayEventManager::OnPlayerStartUsingMic() : MultiplayEventManager::OnPlayerStopUsingMic();
    MicToggleOnVisualize(isOn);
}

void InGameVoiceChatHandler::MicToggleOnVisualize(bool isOn) const {
    MicIcon->SetSprite(isOn ? MicOnIcon : MicOffIcon);
    MicIcon->SetColor(isOn ? VoiceOnIconColor : VoiceOffIconColor);
}

void InGameVoiceChatHandler::OnSpeakerToggleValueChange(bool isOn) {
    IsMySpeakerOn = isOn;
    QuickChatSharedProperties::SaveSpeakerSetting(isOn);
    VoiceChatManager::Instance()->SetSpeakerMute(!isOn);
    SpeakerToggleOnVisualize(isOn);
}

void InGameVoiceChatHandler::SpeakerToggleOnVisualize(bool isOn) const {
    SpeakerIcon->SetSprite(isOn ? SpeakerOnIcon : SpeakerOffIcon);
    SpeakerIcon->SetColor(isOn ? VoiceOnIconColor : VoiceOffIconColor);
}

void InGameVoiceChatHandler::OnClientSpeaking(const std::string& accID, bool speaking) {
    if (!IsMyMicOn || accID != DataManagerStatic::AccountID().Str()) return;
    _flashing.Stop();
    MicIcon->SetColor(speaking ? VoiceSpeakingIconColor : VoiceOnIconColor);
}

void InGameVoiceChatHandler::StartMicIconAnimation() {
    _flashing.Stop();
    _flashing = StartRoutine(MicIconFlashing());
}

void InGameVoiceChatHandler::WhenCreated() {
    MicToggle->OnValueChanged += Bind(this, [this](bool isOn) {
        OnMicToggleValueChange(isOn);
        if (IsMyMicOn) StartMicIconAnimation();
    });
    SpeakerToggle->OnValueChanged += Bind(this, &InGameVoiceChatHandler::OnSpeakerToggleValueChange);
}

void InGameVoiceChatHandler::WhenStarted() {
    LoadAndHandleSettingData();
    Tweens::Kill(PermissionPopupCanvasGroup);
    PermissionPopupCanvasGroup->SetAlpha(0);
    VoiceChatManager::Instance()->OnUserSpeaking += Bind(this, &InGameVoiceChatHandler::OnClientSpeaking);
}

Routine InGameVoiceChatHandler::MicIconFlashing() {
    constexpr int Flashes = 3;
    for (int flash = 0; IsMyMicOn && flash < Flashes; ++flash) {
        co_await WaitSeconds(0.5f);
        MicIcon->SetColor(Colors::Clear);
        co_await WaitSeconds(0.5f);
        MicIcon->SetColor(VoiceOnIconColor);
    }
}

void InGameVoiceChatHandler::ShowPermissionPopup() {
    Tweens::Kill(PermissionPopupCanvasGroup);
    Tweens::Fade(PermissionPopupCanvasGroup, 0, PermissionPopupFadeDuration)
        .From(1.0f)
        .After(PermissionPopupStayDuration);
}

}  // namespace race
