/*
 * Sets out what a voice backend must offer and the record by which it describes a participant.
 * Commands go in through the virtual methods: setting up, joining, leaving and shutting down are
 * tasks to await, whereas mutes and volumes are plain calls without a result. News comes back
 * through the events, which are members of the same object, so a listener subscribes on what it
 * commands.
 */
#pragma once

#include <string>
#include <vector>

#include "common/events/channels.h"
#include "engine/core/event.h"
#include "engine/tasks/task.h"
#include "services/layer.h"

namespace services {

// A record that has been filled only in part reads as another player, unmuted, at volume 0.
struct VoiceChatParticipantInfo {
    std::string UserId{};  ///< The account's id.
    std::string DisplayName{};
    bool IsSelf = false;
    bool IsLocalMuted = false;
    int LocalVolume = 0;
};

/// Whatever carries the voices. It raises its events on the main thread.
class IVoiceChatService {
public:
    // Virtual, so that an implementation can be deleted through a pointer to this interface.
    virtual ~IVoiceChatService() = default;

    virtual bool IsInitialized() const = 0;
    virtual bool IsConnected() const = 0;
    /// Empty outside a channel.
    virtual std::string CurrentChannel() const = 0;
    virtual bool IsMicrophoneAvailable() const = 0;
    virtual bool IsMicrophoneMuted() const = 0;
    virtual Task<bool> InitializeAsync() = 0;
    virtual Task<bool> JoinChannelAsync(std::string channel) = 0;
    virtual Task<> LeaveChannelAsync() = 0;
    virtual Task<> Shutdown() = 0;
    virtual void SetMicrophoneMute(bool isMute) = 0;
    virtual void SetMuteSpeaker(bool isMute) = 0;
    virtual void SetMicrophoneVolume(float volume) = 0;
    virtual void SetSpeakerVolume(float volume) = 0;
    virtual std::vector<VoiceChatParticipantInfo> GetChannelParticipants() const = 0;
    virtual void SetUserMuted(const std::string& accountId, bool muted) = 0;
    virtual void SetUserVolume(const std::string& accountId, float volume) = 0;

    Event<std::string> OnJoinedChannel;
    Event<std::string> OnLeftChannel;
    Event<std::string> OnError;
    Event<std::string, bool> OnUserSpeaking;  ///< Also for the local player, as are the next two.
    Event<VoiceChatParticipantInfo> OnParticipantJoinedChannel;
    Event<VoiceChatParticipantInfo> OnParticipantLeftChannel;
    Event<std::string, bool> OnParticipantMuteStateChanged;
};

}  // namespace services
