#pragma once

#include <optional>

#include "data/records/enums/social_enums.h"
#include "data/records/record.h"

namespace data {

struct PlayerInfoLeaderboard;

/// Every relation of the player, each with its state.
struct GetFriendResponseData {
    DESCRIBED(GetFriendResponseData);

    List<Shared<PlayerInfoLeaderboard>> friends{};
};

/// Changes the relation with another player.
struct UpdateFriendStateRequestData {
    DESCRIBED(UpdateFriendStateRequestData);

    String FriendID{};
    FriendStatus State{};  ///< `Pending` asks, `Accept` accepts, `Block` blocks and `None` ends it.
};

/// The relations that have changed, as they now stand.
struct UpdateFriendStateResponseData {
    DESCRIBED(UpdateFriendStateResponseData);

    Shared<PlayerInfoLeaderboard> friend_{};  ///< Named "friend" in JSON.
    List<Shared<PlayerInfoLeaderboard>> friends{};
    List<String> friendIds{};  ///< Accounts that have left the list.
};

/// Ends a friendship.
struct UnFriendRequestData {
    DESCRIBED(UnFriendRequestData);

    String FriendID{};
};

/// A short view of a friend.
struct FriendData {
    DESCRIBED(FriendData);

    String FriendId{};
    int Avatar{};
    String NickName{};
    int Flag{};
    data::FriendStatus FriendStatus{};
};

/// What tells a player that another one is that to them by now; nothing for what only the player can have done.
std::optional<NotificatonType> NoticeOf(FriendStatus status);

}  // namespace data
