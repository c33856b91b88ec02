/*
 * Decides which friends have something new for the player and remembers how far each chat has been
 * read. The pending notices live in one object for the run, while the read times go to the
 * device's preferences. MarkAsRead writes the time that HasNews later compares with, so both rely
 * on the last message in the list being the newest.
 */
#include "menu/shared/friend_notices/friend_notification_helper.h"

#include "data/device/preference_keys.h"
#include "data/extensions/extensions.h"
#include "data/packets/social_packets.h"
#include "engine/core/global.h"
#include "engine/platform/preferences.h"
#include "engine/text/base64.h"
#include "engine/text/parse.h"
#include "net/store/player.h"
#include "ui/layers/layer_manager.h"

namespace menu::FriendNotificationHelper {
namespace {

/// The time of the last message that the player has read from that friend, in ticks.
std::string ReadUntilKey(const String& friendId) {
    // The account is part of the key, so two accounts on one device keep separate read times for
    // the same friend.
    return fmt::format("{}{}_{}", PreferenceKeys::ReadChats, DataManagerStatic::AccountID().Str(), friendId.Str());
}

/// An earlier version kept the messages that it had shown.
std::int64_t ReadInEarlierVersion(const String& friendId) try {
    constexpr const char* key = "GetAllPrivateChatDataResponseData";
    if (!Preferences::HasKey(key)) return 0;
    const auto chats = Extensions::Deserialize<Shared<GetAllPrivateChatDataResponseData>>(
        New<Bytes>(FromBase64(Preferences::GetString(key))));
    for (const auto& [hubName, messages] : chats->PrivateChatDatas) {
        // The stored chats are keyed by hub name, so the friend has to be worked out from each
        // name.
        if (GetFriendIdFromHubName(hubName, DataManagerStatic::AccountID()) == friendId && !messages.IsEmpty())
            return messages.Last()->TimeSend.Ticks();
    }
    return 0;
} catch (const std::exception& error) {
    Log::Warning("What an earlier version has shown of the chats cannot be read: {}", error.what());
    // Unreadable data counts as nothing read, so the chat may show as news once more but the
    // notices keep working.
    return 0;
}

}  // namespace

Notices& Current() {
    return Global<Notices>();
}

void MarkAsRead(const String& friendId, const List<Shared<ChatItemData>>& messages) {
    const auto last = messages.LastOrDefault();
    // An empty chat leaves both the notice and the stored time as they were.
    if (!last) return;
    Current().PrivateChatIds.erase(friendId.Str());
    Preferences::SetString(ReadUntilKey(friendId), std::to_string(last->TimeSend.Ticks()));
    Preferences::Save();
}

bool HasNews(const String& friendId, const List<Shared<ChatItemData>>& messages) {
    const auto last = messages.LastOrDefault();
    // A chat that ends with the player's own message has no news, even if no read time was ever
    // stored.
    if (!last || last->AccountId != friendId) return false;
    const auto readUntil = ParseNumber<std::int64_t>(Preferences::GetString(ReadUntilKey(friendId)));
    // The comparison is strict: with a read time of 500, a last message at 500 is old and one at
    // 501 is news. Without a stored number the older record decides, and its 0 makes any real
    // message news.
    return last->TimeSend.Ticks() > readUntil.value_or(ReadInEarlierVersion(friendId));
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
    // An open chat popup suppresses the notice for every private chat, as the check does not ask
    // which friend it shows. Without a known account nothing counts as unseen, since the player's
    // own messages could not be told apart.
    return message && IsValidHubName(hubName) && !me.IsNullOrEmpty() && message->AccountId != me &&
           !LayerManager::Instance()->GetLastStackLayerType().Contains(LayerType::FriendChatPopup);
}

String GetFriendIdFromHubName(const String& hubName, const String& accountId) {
    return SocialPackets::OtherInPrivateHub(hubName, accountId);
}

}  // namespace menu::FriendNotificationHelper
