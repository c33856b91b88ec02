/*
 * Numbers the friend records and picks the notice, if any, that goes with a relation's new state.
 */
#include "data/records/social/friends.h"

#include "data/records/rank/leaderboard.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(GetFriendResponseData, WIRE(1, friends));
DESCRIBE(UpdateFriendStateRequestData, WIRE(1, FriendID), WIRE(2, State));
// The word friend is reserved in C++, so the member has an underscore and its outside name is set
// by hand.
DESCRIBE(UpdateFriendStateResponseData, WIRE(1, friend_).Named("friend"), WIRE(2, friends), WIRE(3, friendIds));
DESCRIBE(UnFriendRequestData, WIRE(1, FriendID));
DESCRIBE(FriendData, WIRE(1, FriendId), WIRE(2, Avatar), WIRE(3, NickName), WIRE(4, Flag), WIRE(5, FriendStatus));

std::optional<NotificatonType> NoticeOf(FriendStatus status) {
    switch (status) {
        case FriendStatus::Request: return NotificatonType::FriendRequest;
        case FriendStatus::Accept: return NotificatonType::AcceptFriendRequest;
        case FriendStatus::Blocked: return NotificatonType::BlockFriend;
        case FriendStatus::None: return NotificatonType::RemoveFriend;
        // Asking and blocking are the player's own acts, so they bring no notice. Without a
        // default case, a compiler can warn about a status that is not handled.
        case FriendStatus::Pending:
        case FriendStatus::Block: break;
    }
    return std::nullopt;
}

}  // namespace data
