#include "menu/shared/friend_notices/friend_notification_helper.h"

#include "data/extensions/extensions.h"
#include "data/packets/social_packets.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/platform/preferences.h"
#include "engine/text/base64.h"
#include "net/store/player.h"
#include "ui/layers/layer_manager.h"

namespace menu::FriendNotificationHelper {
namespace {

constexpr const char* ReadIdsKey = "PrivateChatReadedId";
constexpr const char* ChatsKey = "GetAllPrivateChatDataResponseData";

template <class T>
void SaveToPlayerPrefs(std::string_view key, const T& value) {
    Preferences::SetString(key, ToBase64(*Extensions::Serialize(value)));
    Preferences::Save();
}

template <class T>
T LoadFromPlayerPrefs(std::string_view key) {
    try {
        return Extensions::Deserialize<T>(New<Bytes>(FromBase64(Preferences::GetString(key))));
    } catch (const std::exception& error) {
        Log::Error("Deserialization Error: {}", error.what());
        return {};
    }
}

}  // namespace

Notices& Current() {
    return Global<Notices>();
}

List<String> LoadReadPrivateChatIds() {
    return Preferences::HasKey(ReadIdsKey) ? LoadFromPlayerPrefs<List<String>>(ReadIdsKey) : List<String>::New();
}

void SaveReadPrivateChatIds(const List<String>& ids) {
    if (ids.IsEmpty()) return Preferences::DeleteKey(ReadIdsKey);
    SaveToPlayerPrefs(ReadIdsKey, ids);
}

void MarkAsRead(const String& friendId) {
    Current().PrivateChatIds.erase(friendId.Str());
    auto ids = LoadReadPrivateChatIds();
    if (ids.Contains(friendId)) return;
    ids.Add(friendId);
    SaveReadPrivateChatIds(ids);
}

void MarkAsUnread(const String& friendId) {
    Current().PrivateChatIds.insert(friendId.Str());
    auto ids = LoadReadPrivateChatIds();
    if (ids.Remove(friendId)) SaveReadPrivateChatIds(ids);
}

Shared<GetAllPrivateChatDataResponseData> LoadAllPrivateChatDataResponseData() {
    if (!Preferences::HasKey(ChatsKey)) return nullptr;
    return LoadFromPlayerPrefs<Shared<GetAllPrivateChatDataResponseData>>(ChatsKey);
}

void SaveAllPrivateChatDataResponseData(const Shared<GetAllPrivateChatDataResponseData>& chats) {
    if (!chats) return Preferences::DeleteKey(ChatsKey);
    SaveToPlayerPrefs(ChatsKey, chats);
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
