#pragma once

#include <string_view>

#include "data/records/enums/social_enums.h"
#include "engine/core/string.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

// What the player does about a friendship. Each first sees whether there is a network, and says that it is done only
// once the server has agreed; otherwise it says what is wrong. The result is whether it was done.
namespace menu {

Task<bool> ChangeFriendship(String accountId, FriendStatus status, std::string_view successTerm);

/// Asks for friendship, or accepts if the other has asked already.
Task<bool> AddFriend(String accountId);
/// Takes the player's own request back.
Task<bool> CancelFriendRequest(String accountId);

}  // namespace menu
