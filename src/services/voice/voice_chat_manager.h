#pragma once

#include <set>
#include <string>
#include <vector>

#include "common/components/singleton.h"
#include "common/events/channels.h"
#include "common/flow/async_task_queue.h"
#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_source.h"
#include "engine/core/event.h"
#include "services/layer.h"
#include "services/voice/voice_chat_service.h"

namespace services {

/// What is applied after each join.
struct JoinChannelSetting {
    bool IsMuted = false;       ///< The microphone.
    bool IsMutedAudio = false;  ///< All other voices.
    float MicrophoneVolume = 0;
    std::set<std::string> UserMutedList;
};

/// The game's one way to the voice chat. Joins and leaves run one after another; without a service nothing happens.
class VoiceChatManager : public SingleInstance<VoiceChatManager> {
public:
    DESCRIBED(VoiceChatManager);

    Task<bool> Initialize(Shared<IVoiceChatService> voiceChatService);
    /// Always fails, and tells `onError` why: a service logs in by itself when it is initialized.
    Task<bool> LoginVoiceAsync(std::string accountId, std::string displayName, Action<> onSuccess,
                               Action<std::string> onError) const;

    bool IsConnected() const { return _service && _service->IsConnected(); }
    std::string CurrentChannel() const { return _service ? _service->CurrentChannel() : ""; }
    bool IsAvailableMicrophone() const { return _service && _service->IsMicrophoneAvailable(); }
    /// A desktop asks for none.
    static constexpr bool HasMicPermission = true;
    void RequestMicPermission() const { OnRequestMicPermissionResult.Raise(HasMicPermission); }
    std::vector<VoiceChatParticipantInfo> GetParticipants() const;

    Task<bool> JoinChannel(std::string channelId);
    /// Returns once the leave is queued.
    void LeaveCurrentChannel();

    // These do not last beyond the next join; `JoinChannelSetting` does.
    void SetMicrophoneVolume(float volume) const;
    void SetSpeakerVolume(float volume) const;
    void SetMicrophoneMute(bool isMute) const;
    void SetSpeakerMute(bool isMute) const;
    void SetUserVolume(const std::string& accountId, float volume) const;
    /// Is remembered for as long as the game runs.
    void SetUserMuted(const std::string& accountId, bool muted);

    services::JoinChannelSetting JoinChannelSetting;
    std::string AccountId;
    std::string UserName;

    Event<std::string> OnJoinedChannel;
    Event<std::string> OnLeftChannel;
    Event<std::string, bool> OnUserSpeaking;
    Event<VoiceChatParticipantInfo> OnParticipantJoinedChannel;
    Event<VoiceChatParticipantInfo> OnParticipantLeftChannel;
    Event<std::string, bool> OnParticipantMuteStateChanged;
    Event<bool> OnRequestMicPermissionResult;
    /// Asks to send the player to the system's settings, with what to do on a yes. A desktop never needs to.
    Event<Action<>> OnShowPopupOpenAppSettings;

private:
    void WhenCreated() override;
    void WhenDestroyed() override;
    void ListenToService();
    Task<bool> Join(std::string channelId);
    Task<> Leave();
    void Welcome(const VoiceChatParticipantInfo& participant);

    Weak<AudioSource> _audioSource;
    Weak<AudioClip> JoinChannelAudioClip;
    Weak<AudioClip> LeaveChannelAudioClip;

    Shared<IVoiceChatService> _service;
    AsyncTaskQueue _queue;
};

}  // namespace services
