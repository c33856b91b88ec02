#include "social/profile_changes.h"

#include "engine/core/describe.h"
#include "engine/text/strings.h"
#include "net/store/player.h"
#include "net/store/social/friends.h"
#include "services/events/player_events.h"

namespace social {
namespace {

/// Friends first, then those whom the player blocks, then those who have asked.
Task<String> ConcatenateFriendIds() {
    auto ids = List<String>::New();
    for (const auto status : {FriendStatus::Accept, FriendStatus::Block, FriendStatus::Request})
        ids.AddRange(co_await DataManagerStatic::GetFriendIDs(status));
    co_return Strings::Join("|", ids);
}

/// A packet that tells of another player's change: the new value, then the account.
template <class Value>
auto Raising(const services::Multicast<String, Value>& change) {
    return [&change](NetDataReader& packet) {
        const auto value = packet.Get<Value>();
        change.Raise(packet.Get<String>(), value);
    };
}

}  // namespace

DESCRIBE(ProfileChanges, FIELD(_link), FIELD(_chat));

void ProfileChanges::WhenCreated() {
    EventManager::OnChangeNickNameSuccessLocal += Bind(this, &ProfileChanges::SendChangeNickNameChange);
    EventManager::OnRegionChange += Bind(this, &ProfileChanges::SendChangeRegionChange);
    EventManager::OnAvatarChange += Bind(this, &ProfileChanges::SendChangeAvatarChange);
    EventManager::OnBorderChange += Bind(this, &ProfileChanges::SendChangeBorderChange);

    using enum LiteNetServerInOutType;
    _link->On(SendChangeNickNameToClient, Raising(EventManager::OnOtherNickNameChange));
    _link->On(SendChangeRegionToClient, Raising(EventManager::OnOtherRegionChange));
    _link->On(SendChangeAvatarToClient, Raising(EventManager::OnOtherAvatarChange));
    _link->On(SendChangeBorderToClient, Raising(EventManager::OnOtherBorderChange));
}

void ProfileChanges::SendChangeNickNameChange(String, String newName) {
    Send(LiteNetClientInOutType::SendChangeNickNameToServer, newName);
}

void ProfileChanges::SendChangeRegionChange(int regionId) {
    _chat->RequestListChatOnServer();
    Send(LiteNetClientInOutType::SendChangeRegionToServer, regionId);
}

void ProfileChanges::SendChangeAvatarChange(int avatarId) {
    Send(LiteNetClientInOutType::SendChangeAvatarToServer, avatarId);
}

void ProfileChanges::SendChangeBorderChange(int borderId) {
    Send(LiteNetClientInOutType::SendChangeBorderToServer, borderId);
}

template <class Value>
Task<> ProfileChanges::Send(LiteNetClientInOutType code, Value value) {
    if (!ChatLiteNetLibManager::IsConnectedServer()) co_return;
    const auto hubNames = _chat->ConcatenateHubNames();
    const auto friendIds = co_await ConcatenateFriendIds();
    if (_link) _link->Send(code, value, DataManagerStatic::AccountID(), hubNames, friendIds);
}

}  // namespace social
