#include "menu/shared/friend_notices/friend_notification_helper.h"

#include "data/packets/social_packets.h"
#include "engine/core/global.h"
#include "engine/platform/preferences.h"
#include "engine/text/parse.h"
#include "net/store/player.h"
#include "ui/layers/layer_manager.h"

namespace menu::FriendNotificationHelper {
namespace {

/// The time of the last message that the player has read from that friend, in ticks.
std::string ReadUntilKey(const String& friendId) {
    return fmt::format("PrivateChatReaded_{}_{}", DataManagerStatic::AccountID().Str(), friendId.Str());
}

}  // namespace

Notices& Current() {
    return Global<Notices>();
}

void MarkAsRead(const String& friendId, const List<Shared<ChatItemData>>& messages) {
    const auto last = messages.LastOrDefault();
    if (!last) return;
    Current().PrivateChatIds.erase(friendId.Str());
    Preferences::SetString(ReadUntilKey(friendId), std::to_string(last->TimeSend.Ticks()));
    Preferences::Save();
}

bool HasNews(const String& friendId, const List<Shared<ChatItemData>>& messages) {
    const auto last = messages.LastOrDefault();
    if (!last || last->AccountId != friendId) return false;
    const auto readUntil = ParseNumber<std::int64_t>(Preferences::GetString(ReadUntilKey(friendId)));
    return last->TimeSend.Ticks() > readUntil.value_or(0);
}

void Forget(const String& friendId) {
    Current().PrivateChatIds.erase(friendId.Str());
    Current().RequestIds.erase(friendId.Str());
}

bool IsValidHubName(const String& hubName) {
    return hubName.Str().size() >= MinHubNameLength;
}

bool IsUnseen(const String& hubName, const Shared<ChatItemData>& message) {
    const auto me = DataManagerStatic::AccountID();
    return message && IsValidHubName(hubName) && !me.IsNullOrEmpty() && message->AccountId != me &&
           !LayerManager::Instance()->GetLastStackLayerType().Contains(LayerType::FriendChatPopup);
}

String GetFriendIdFromHubName(const String& hubName, const String& accountId) {
    return SocialPackets::OtherInPrivateHub(hubName, accountId);
}

}  // namespace menu::FriendNotificationHelper
