#pragma once

#include <set>

#include "data/records/social/chat.h"
#include "menu/layer.h"
#include "services/events/slots.h"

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
/// The home has brought them up to date after a message or a change between friends.
inline constexpr Multicast<> OnNoticesChanged;

/// The player has read these messages, the whole chat with that friend. The time of the last one outlasts the run.
void MarkAsRead(const String& friendId, const List<Shared<ChatItemData>>& messages);
/// Whether the chat with that friend ends with something of theirs that the player has not read.
bool HasNews(const String& friendId, const List<Shared<ChatItemData>>& messages);
/// Who is neither a friend any more nor asks to be one has nothing to say.
void Forget(const String& friendId);

bool IsValidHubName(const String& hubName);
/// Whether another player has written in a private chat while the player had no such chat open.
bool IsUnseen(const String& hubName, const Shared<ChatItemData>& message);
/// The other one of the two in a private chat; null when there is none.
String GetFriendIdFromHubName(const String& hubName, const String& accountId);

}  // namespace menu::FriendNotificationHelper
