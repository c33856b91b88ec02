#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "common/events/channels.h"
#include "services/layer.h"
#include "services/voice/voice_chat_service.h"

namespace services {

/// Stands in for a voice service: it keeps the channel and the settings, but carries no sound and meets nobody.
class LocalVoiceChatService : public IVoiceChatService {
public:
    explicit LocalVoiceChatService(VoiceChatParticipantInfo self) : _self(std::move(self)) { _self.IsSelf = true; }

    bool IsInitialized() const override { return _isInitialized; }
    bool IsConnected() const override { return _isInitialized; }
    std::string CurrentChannel() const override { return _channel; }
    bool IsMicrophoneAvailable() const override { return _isInitialized; }
    bool IsMicrophoneMuted() const override { return _isMicrophoneMuted; }
    Task<bool> InitializeAsync() override;
    Task<bool> JoinChannelAsync(std::string channel) override;
    Task<> LeaveChannelAsync() override;
    Task<> Shutdown() override;
    void SetMicrophoneMute(bool isMute) override { _isMicrophoneMuted = isMute; }
    void SetMuteSpeaker(bool isMute) override { IsSpeakerMuted = isMute; }
    void SetMicrophoneVolume(float volume) override { MicrophoneVolume = volume; }
    void SetSpeakerVolume(float volume) override { SpeakerVolume = volume; }
    std::vector<VoiceChatParticipantInfo> GetChannelParticipants() const override;
    void SetUserMuted(const std::string& accountId, bool muted) override {
        OnParticipantMuteStateChanged.Raise(accountId, muted);
    }
    void SetUserVolume(const std::string& accountId, float volume) override { UserVolumes[accountId] = volume; }

    bool IsSpeakerMuted = false;
    float MicrophoneVolume = 1;
    float SpeakerVolume = 1;
    std::map<std::string, float> UserVolumes;

private:
    VoiceChatParticipantInfo _self;
    std::string _channel;
    bool _isInitialized = false;
    bool _isMicrophoneMuted = false;
};

}  // namespace services
