#pragma once

#include <string>
#include <utility>
#include <vector>

#include "data/records/enums/social_enums.h"
#include "standin/database.h"

/// What the players are to each other. Each account keeps only its own stance towards another: it wants to be friends,
/// it blocks them, it has declined them, or it has ended their friendship. What either of them sees follows from both,
/// so the two sides can never disagree. Whoever has been declined can ask again, but for a day the other one does not
/// see that.
namespace standin {

constexpr int MostFriends = 50;

bool AreFriends(Database& database, const std::string& accountId, const std::string& otherId);
/// Whether the first blocks the second. Both may block.
bool HasBlocked(Database& database, const std::string& blockerId, const std::string& blockedId);
/// Whether neither blocks the other.
bool MayMeet(Database& database, const std::string& accountId, const std::string& otherId);

namespace Relations {

/// As the first of them sees it.
FriendStatus Between(Database& database, const std::string& accountId, const std::string& otherId);
/// Everyone with whom the account has a relation, the latest last.
std::vector<std::pair<std::string, FriendStatus>> Of(Database& database, const std::string& accountId);
/// Unanswered requests for friendship, as who asks and who is asked.
using Requests = std::vector<std::pair<std::string, std::string>>;
/// Those that were made after one moment, and not after the other.
Requests UnansweredOf(Database& database, DateTime after, DateTime until);
/// Those that the account has made until then.
Requests UnansweredOf(Database& database, const std::string& accountId, DateTime until);

// These refuse what the relation does not allow.

/// Requests that cross make friends.
void Ask(Database& database, const std::string& accountId, const std::string& otherId);
/// `AlreadyAceptFriend` when either has no room for another friend.
void Accept(Database& database, const std::string& accountId, const std::string& otherId);
void Block(Database& database, const std::string& accountId, const std::string& otherId);
/// Lifts the account's own block. Where there is none, it ends the friendship or whichever request there is. A request
/// that has just been withdrawn is declined all the same, but friends who part in the same moment decline nothing.
void End(Database& database, const std::string& accountId, const std::string& otherId);
/// Ends all that there is, before the account is deleted.
void EndAll(Database& database, const std::string& accountId);

/// Something that another player has done.
struct News {
    std::string AccountId;  ///< Whom it concerns.
    std::string OtherId;
    FriendStatus Status;  ///< As that account now sees the other.
};
/// What has happened since the last call.
std::vector<News> TakeNews(Database& database);

}  // namespace Relations
}  // namespace standin
