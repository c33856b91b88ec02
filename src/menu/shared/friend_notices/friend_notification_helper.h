#pragma once

#include <set>

#include "data/records/social/chat.h"
#include "menu/layer.h"

/// Who wants something of the player: friend requests and private messages.
namespace menu::FriendNotificationHelper {

/// The shortest name of a private chat's hub.
constexpr int MinHubNameLength = 20;

/// For the whole run.
struct Notices {
    std::set<std::string> RequestIds;      ///< Who has sent a friend request that is not answered.
    std::set<std::string> PrivateChatIds;  ///< Who has sent private messages that the player has not seen.
};
Notices& Current();

// What the player has read outlasts the run. An unreadable list or record is null.
List<String> LoadReadPrivateChatIds();
void SaveReadPrivateChatIds(const List<String>& ids);
void MarkAsRead(const String& friendId);
void MarkAsUnread(const String& friendId);
/// All private chats as they were when they were last looked through.
Shared<GetAllPrivateChatDataResponseData> LoadAllPrivateChatDataResponseData();
void SaveAllPrivateChatDataResponseData(const Shared<GetAllPrivateChatDataResponseData>& chats);

bool IsValidHubName(const String& hubName);
/// Whether another player has written in a private chat while the player had no such chat open.
bool IsUnseen(const String& hubName, const Shared<ChatItemData>& message);
/// The other one of the two in a private chat; null when there is none.
String GetFriendIdFromHubName(const String& hubName, const String& accountId);

}  // namespace menu::FriendNotificationHelper
