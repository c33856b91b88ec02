#pragma once

#include "data/records/enums/social_enums.h"
#include "engine/tasks/task.h"
#include "services/events/slots.h"

namespace data {
struct CheckAccountsOnlineResponseData;
struct GetAllPrivateChatDataResponseData;
}  // namespace data

/// Friends and their showrooms.
namespace services::EventManager {

inline constexpr Provider<void(String)> SendFriendRequest;
inline constexpr Multicast<String> OnReceivedFriendRequest;
inline constexpr Multicast<List<FriendStatus>> OnReloadFriendData;
inline constexpr Provider<Task<Shared<CheckAccountsOnlineResponseData>>(List<String>)> CheckAccountsOnline;
inline constexpr Provider<Task<Shared<GetAllPrivateChatDataResponseData>>(String)> GetListPrivateChat;
inline constexpr Multicast<List<FriendStatus>> UpdateAllFriendStatus;
inline constexpr Multicast<String, FriendStatus> UpdateSingleFriendStatus;

}  // namespace services::EventManager

namespace services::ShowRoomEventManager {

/// Fetches the friends' showrooms again.
inline constexpr Provider<> UpdateFriend;
/// Fetches the list of visitors again.
inline constexpr Provider<> UpdateVisitorHistory;

}  // namespace services::ShowRoomEventManager
