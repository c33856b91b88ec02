#include "services/voice/voice_chat_manager.h"

#include "common/events/static_event_broker.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/scene/instantiate.h"

namespace services {

DESCRIBE(VoiceChatManager, FIELD(_audioSource), FIELD(JoinChannelAudioClip).Optional(),
         FIELD(LeaveChannelAudioClip).Optional());

Task<bool> VoiceChatManager::Initialize(Shared<IVoiceChatService> voiceChatService) {
    _service = voiceChatService;
    if (!_service) co_return false;

    ListenToService();
    co_return co_await voiceChatService->InitializeAsync();
}

Task<bool> VoiceChatManager::LoginVoiceAsync(std::string, std::string, Action<>, Action<std::string> onError) const {
    onError(_service ? "The voice chat service takes no login." : "Voice chat service is not initialized.");
    co_return false;
}

std::vector<VoiceChatParticipantInfo> VoiceChatManager::GetParticipants() const {
    return _service ? _service->GetChannelParticipants() : std::vector<VoiceChatParticipantInfo>();
}

Task<bool> VoiceChatManager::JoinChannel(std::string channelId) {
    if (!_service) co_return false;
    co_return co_await _queue.Enqueue<bool>(Bind(this, [this, channelId] { return Join(channelId); }));
}

void VoiceChatManager::LeaveCurrentChannel() {
    if (_service) _queue.Enqueue(Bind(this, &VoiceChatManager::Leave));
}

void VoiceChatManager::SetMicrophoneVolume(float volume) const {
    if (_service) _service->SetMicrophoneVolume(volume);
}

void VoiceChatManager::SetSpeakerVolume(float volume) const {
    if (_service) _service->SetSpeakerVolume(volume);
}

void VoiceChatManager::SetMicrophoneMute(bool isMute) const {
    if (_service) _service->SetMicrophoneMute(isMute);
}

void VoiceChatManager::SetSpeakerMute(bool isMute) const {
    if (_service) _service->SetMuteSpeaker(isMute);
}

void VoiceChatManager::SetUserVolume(const std::string& accountId, float volume) const {
    if (_service) _service->SetUserVolume(accountId, volume);
}

void VoiceChatManager::SetUserMuted(const std::string& accountId, bool muted) {
    if (!_service) return;

    _service->SetUserMuted(accountId, muted);
    if (muted) {
        JoinChannelSetting.UserMutedList.insert(accountId);
    } else {
        JoinChannelSetting.UserMutedList.erase(accountId);
    }
}

void VoiceChatManager::WhenCreated() {
    if (Current()) {
        Log::Warning("Multiple instances of VoiceChatManager detected. Destroying the new instance.");
        return Destroy(GetObject());
    }
    Current() = this;
    Broker().OnChangeVoiceVolume += Bind(this, &VoiceChatManager::SetSpeakerVolume);
}

void VoiceChatManager::WhenDestroyed() {
    SingleInstance::WhenDestroyed();
    if (_service) _service->Shutdown();
}

void VoiceChatManager::ListenToService() {
    _service->OnJoinedChannel += Bind(this, [this](const std::string& channel) { OnJoinedChannel.Raise(channel); });
    _service->OnLeftChannel += Bind(this, [this](const std::string& channel) { OnLeftChannel.Raise(channel); });
    _service->OnUserSpeaking += Bind(this, [this](const std::string& user, bool isSpeaking) {
        Log::Info("[Voice chat]User {} is speaking: {}", user, isSpeaking ? "True" : "False");
        OnUserSpeaking.Raise(user, isSpeaking);
    });
    _service->OnParticipantJoinedChannel += Bind(this, &VoiceChatManager::Welcome);
    _service->OnParticipantLeftChannel += Bind(this, [this](const VoiceChatParticipantInfo& participant) {
        OnParticipantLeftChannel.Raise(participant);
        _audioSource->PlayOneShot(LeaveChannelAudioClip);
    });
    _service->OnParticipantMuteStateChanged +=
        Bind(this, [this](const std::string& user, bool muted) { OnParticipantMuteStateChanged.Raise(user, muted); });
    _service->OnError +=
        Bind(this, [](const std::string& message) { Log::Error("VoiceChatService Error: {}", message); });
}

Task<bool> VoiceChatManager::Join(std::string channelId) {
    const bool hasJoined = co_await _service->JoinChannelAsync(channelId);
    SetMicrophoneMute(JoinChannelSetting.IsMuted);
    SetSpeakerMute(JoinChannelSetting.IsMutedAudio);
    SetMicrophoneVolume(JoinChannelSetting.MicrophoneVolume);
    for (const auto& user : std::set(JoinChannelSetting.UserMutedList)) _service->SetUserMuted(user, true);
    _audioSource->PlayOneShot(JoinChannelAudioClip);
    co_return hasJoined;
}

Task<> VoiceChatManager::Leave() {
    try {
        Log::Info("[Voice chat manager] Leaving channel: {}", CurrentChannel());
        const bool wasInChannel = !CurrentChannel().empty();  // A ranked race begins by leaving whatever there is.
        co_await _service->LeaveChannelAsync();
        if (wasInChannel) _audioSource->PlayOneShot(LeaveChannelAudioClip);
    } catch (const std::exception& error) {
        Log::Error("[Voice chat manager] Error leaving channel: {}", error.what());
    }
}

void VoiceChatManager::Welcome(const VoiceChatParticipantInfo& participant) {
    OnParticipantJoinedChannel.Raise(participant);
    if (JoinChannelSetting.UserMutedList.contains(participant.UserId)) _service->SetUserMuted(participant.UserId, true);
    if (!participant.IsSelf) _audioSource->PlayOneShot(JoinChannelAudioClip);
}

}  // namespace services
