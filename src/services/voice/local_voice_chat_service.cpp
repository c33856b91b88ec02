#include "services/voice/local_voice_chat_service.h"

namespace services {

Task<bool> LocalVoiceChatService::InitializeAsync() {
    _isInitialized = true;
    co_return true;
}

Task<bool> LocalVoiceChatService::JoinChannelAsync(std::string channel) {
    if (!_isInitialized || channel.empty()) co_return false;

    co_await LeaveChannelAsync();
    _channel = channel;
    OnJoinedChannel.Raise(channel);
    OnParticipantJoinedChannel.Raise(_self);
    co_return true;
}

Task<> LocalVoiceChatService::LeaveChannelAsync() {
    if (_channel.empty()) co_return;

    const std::string left = std::exchange(_channel, {});
    OnParticipantLeftChannel.Raise(_self);
    OnLeftChannel.Raise(left);
}

Task<> LocalVoiceChatService::Shutdown() {
    _isInitialized = false;
    return LeaveChannelAsync();
}

std::vector<VoiceChatParticipantInfo> LocalVoiceChatService::GetChannelParticipants() const {
    if (_channel.empty()) return {};
    return {_self};
}

}  // namespace services
