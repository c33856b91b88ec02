/*
 * Keeps friendships, requests and blocks as stances: a row of the relations table says how one
 * account stands towards another, and a pair can have one row in each direction. The status that
 * players see is not stored, but worked out by StatusOf from both stances, from the side of the
 * account named first. Ask, Accept, Block, End and EndAll make their changes inside ChangeFor,
 * which notes in relation_news when the other side sees a difference. TakeNews empties those notes
 * and adds the status of the moment.
 */
#include "standin/relations.h"

#include <algorithm>

#include "engine/text/parse.h"

namespace standin {
namespace {

// The numbers are stored in the table, so a changed one would give old rows another meaning.
// Parted is left by the one who ends a friendship, Declining by the one who turns a request down.
enum class Stance : std::int64_t { None = 0, Friendly = 1, Blocking = 2, Declining = 3, Parted = 4 };

Stance StanceOf(const std::string& column) {
    // Text that is not a number counts as no stance.
    return static_cast<Stance>(ParseNumber<int>(column).value_or(0));
}

Stance StanceTowards(Database& database, const std::string& accountId, const std::string& otherId) {
    const auto rows =
        database.Run("SELECT stance FROM relations WHERE account = ? AND other = ?", {accountId, otherId});
    return rows.empty() ? Stance::None : StanceOf(rows.front().front());
}

FriendStatus StatusOf(Stance own, Stance others) {
    // The order matters. When both have blocked each other, each sees its own block, which it can
    // lift.
    if (own == Stance::Blocking) return FriendStatus::Block;
    if (others == Stance::Blocking) return FriendStatus::Blocked;
    if (own == Stance::Friendly) return others == Stance::Friendly ? FriendStatus::Accept : FriendStatus::Pending;
    // Hides the other's request from the one who declined, although the asker still sees Pending:
    // Declining against Friendly gives None here, and Friendly against Declining gives Pending
    // there.
    if (own == Stance::Declining) return FriendStatus::None;
    return others == Stance::Friendly ? FriendStatus::Request : FriendStatus::None;
}

void Take(Database& database, const std::string& accountId, const std::string& otherId, Stance stance) {
    // Replaces an earlier stance of this account and renews its time, which the order in Of and
    // the age of a refusal go by.
    database.Run("REPLACE INTO relations (account, other, stance, since) VALUES (?, ?, ?, ?)",
                 {accountId, otherId, static_cast<std::int64_t>(stance), DateTime::UtcNow().Ticks()});
}

/// Lets go of the stance, if it is this one.
void Drop(Database& database, const std::string& accountId, const std::string& otherId, Stance stance) {
    database.Run("DELETE FROM relations WHERE account = ? AND other = ? AND stance = ?",
                 {accountId, otherId, static_cast<std::int64_t>(stance)});
}

/// Lets go of a refusal that is old enough.
void ForgetDeclining(Database& database, const std::string& accountId, const std::string& otherId) {
    // A refusal holds for one day. Until then its row stays and keeps new requests out of sight.
    const auto since = (DateTime::UtcNow() - TimeSpan::FromDays(1)).Ticks();
    database.Run("DELETE FROM relations WHERE account = ? AND other = ? AND stance = ? AND since <= ?",
                 {accountId, otherId, static_cast<std::int64_t>(Stance::Declining), since});
}

/// Changes the relation, and notes it for the other one if that sees a difference.
template <class Change>
void ChangeFor(Database& database, const std::string& accountId, const std::string& otherId, Change change) {
    // Both looks are from the other account's side, with the change in between. If that account
    // has a block of its own, it sees Block before and after, and gets no news.
    const auto before = Relations::Between(database, otherId, accountId);
    change();
    if (Relations::Between(database, otherId, accountId) != before)
        database.Run("INSERT INTO relation_news (account, other) VALUES (?, ?)", {otherId, accountId});
}

Relations::Requests RequestsIn(const std::vector<SqlRow>& rows) {
    Relations::Requests requests;
    for (const auto& row : rows) requests.emplace_back(row[0], row[1]);
    return requests;
}

bool HasRoom(Database& database, const std::string& accountId) {
    // Joins each row with its counterpart and counts the pairs in which both are Friendly, so
    // requests without an answer take up no room.
    const auto friends = database.Run(R"(SELECT count(*) FROM relations AS own
        JOIN relations AS others ON others.account = own.other AND others.other = own.account
        WHERE own.account = ?1 AND own.stance = ?2 AND others.stance = ?2)",
                                      {accountId, static_cast<std::int64_t>(Stance::Friendly)});
    return ParseNumber<int>(friends.at(0).at(0)).value_or(0) < MostFriends;
}

}  // namespace

bool AreFriends(Database& database, const std::string& accountId, const std::string& otherId) {
    return Relations::Between(database, accountId, otherId) == FriendStatus::Accept;
}

bool HasBlocked(Database& database, const std::string& blockerId, const std::string& blockedId) {
    return StanceTowards(database, blockerId, blockedId) == Stance::Blocking;
}

bool MayMeet(Database& database, const std::string& accountId, const std::string& otherId) {
    return !HasBlocked(database, accountId, otherId) && !HasBlocked(database, otherId, accountId);
}

namespace Relations {

FriendStatus Between(Database& database, const std::string& accountId, const std::string& otherId) {
    // The order of the ids matters: what is Pending for one is a Request for the other.
    return StatusOf(StanceTowards(database, accountId, otherId), StanceTowards(database, otherId, accountId));
}

std::vector<std::pair<std::string, FriendStatus>> Of(Database& database, const std::string& accountId) {
    // Lays the rows of both directions side by side, with 0 for the side that a row says nothing
    // about. With one row for each direction, the sums are the stances themselves: an own 1 and
    // another's 2 give (1, 2), which is Blocked. The later of the two times decides the order,
    // oldest first, and the id settles ties.
    const auto rows = database.Run(R"(SELECT id, sum(own), sum(others) FROM (
            SELECT other AS id, stance AS own, 0 AS others, since FROM relations WHERE account = ?1 UNION ALL
            SELECT account, 0, stance, since FROM relations WHERE other = ?1)
        GROUP BY id ORDER BY max(since), id)",
                                   {accountId});
    std::vector<std::pair<std::string, FriendStatus>> relations;
    for (const auto& row : rows) {
        const auto status = StatusOf(StanceOf(row[1]), StanceOf(row[2]));
        // Pairs with rows but nothing to show, such as a declined request, are left out.
        if (status != FriendStatus::None) relations.emplace_back(row[0], status);
    }
    return relations;
}

Requests UnansweredOf(Database& database, DateTime after, DateTime until) {
    // Any row in the other direction counts as an answer, even a refusal or a block. The start of
    // the span is excluded and its end included, so spans that follow on each other give no
    // request twice.
    return RequestsIn(database.Run(R"(SELECT account, other FROM relations AS own
        WHERE since > ? AND since <= ? AND stance = ? AND NOT EXISTS
            (SELECT * FROM relations WHERE account = own.other AND other = own.account))",
                                   {after.Ticks(), until.Ticks(), static_cast<std::int64_t>(Stance::Friendly)}));
}

Requests UnansweredOf(Database& database, const std::string& accountId, DateTime until) {
    return RequestsIn(database.Run(R"(SELECT account, other FROM relations AS own
        WHERE account = ? AND since <= ? AND stance = ? AND NOT EXISTS
            (SELECT * FROM relations WHERE account = own.other AND other = own.account))",
                                   {accountId, until.Ticks(), static_cast<std::int64_t>(Stance::Friendly)}));
}

void Ask(Database& database, const std::string& accountId, const std::string& otherId) {
    Require(accountId != otherId, ReturnCode::InvalidArguments);
    // Who asks no longer declines. This needs no ChangeFor, as the other side sees the same with
    // or without that row.
    Drop(database, accountId, otherId, Stance::Declining);
    // Clears the other's refusal once it is a day old, so that the request can be seen. A younger
    // one stays, and the request is stored but not shown to them.
    ForgetDeclining(database, otherId, accountId);
    switch (Between(database, accountId, otherId)) {
        case FriendStatus::None:
            return ChangeFor(database, accountId, otherId,
                             [&] { Take(database, accountId, otherId, Stance::Friendly); });
        // Both want it, so asking is accepting, with the same check for room.
        case FriendStatus::Request: return Accept(database, accountId, otherId);
        case FriendStatus::Block:
        case FriendStatus::Blocked: throw Refusal(ReturnCode::AlreadyBlockFriend);
        // Asking twice changes nothing, and does not renew the time of the first request.
        case FriendStatus::Pending:
        case FriendStatus::Accept: return;
    }
}

void Accept(Database& database, const std::string& accountId, const std::string& otherId) {
    const auto status = Between(database, accountId, otherId);
    if (status == FriendStatus::Accept) return;
    Require(status == FriendStatus::Request, ReturnCode::NotAllowed);
    // A friendship counts for both, so both need room.
    Require(HasRoom(database, accountId) && HasRoom(database, otherId), ReturnCode::AlreadyAceptFriend);
    // One row is enough, since a Request means that the other is Friendly already.
    ChangeFor(database, accountId, otherId, [&] { Take(database, accountId, otherId, Stance::Friendly); });
}

void Block(Database& database, const std::string& accountId, const std::string& otherId) {
    Require(accountId != otherId, ReturnCode::InvalidArguments);
    ChangeFor(database, accountId, otherId, [&] {
        Take(database, accountId, otherId, Stance::Blocking);
        // Takes away only their friendliness. A block of theirs stays, and still holds after this
        // one is lifted.
        Drop(database, otherId, accountId, Stance::Friendly);
    });
}

void End(Database& database, const std::string& accountId, const std::string& otherId) {
    ChangeFor(database, accountId, otherId, [&] {
        // For a blocker, ending means lifting the block and nothing else. The friendship from
        // before does not come back, as Block has replaced one row and dropped the other.
        if (HasBlocked(database, accountId, otherId)) return Drop(database, accountId, otherId, Stance::Blocking);
        const auto status = Between(database, accountId, otherId);
        const bool haveParted = StanceTowards(database, otherId, accountId) == Stance::Parted;
        // Worked out before the rows are dropped, since dropping them changes the status. A call
        // that finds no relation is still taken as a refusal, unless the other has just ended a
        // friendship and left Parted.
        const bool isRefusal = status == FriendStatus::Request || (status == FriendStatus::None && !haveParted);
        Drop(database, accountId, otherId, Stance::Friendly);
        Drop(database, otherId, accountId, Stance::Friendly);
        // A friendship leaves Parted and a request from the other leaves Declining. An own request
        // that is withdrawn leaves no row at all.
        if (status == FriendStatus::Accept) Take(database, accountId, otherId, Stance::Parted);
        if (isRefusal) Take(database, accountId, otherId, Stance::Declining);
    });
}

void EndAll(Database& database, const std::string& accountId) {
    for (const auto& [otherId, status] : Of(database, accountId)) {
        ChangeFor(database, accountId, otherId, [&] {
            // The two lists match the rows of both directions at once, including a block by the
            // other. Of has returned a finished list, so deleting does not disturb the walk.
            database.Run("DELETE FROM relations WHERE account IN (?1, ?2) AND other IN (?1, ?2)", {accountId, otherId});
        });
    }
}

std::vector<News> TakeNews(Database& database) {
    std::vector<News> news;
    // Reading and deleting are one statement, so an entry is handed out once. The status is that
    // of now, not of when the entry was made: a request that has been withdrawn since comes out as
    // None.
    for (const auto& row : database.Run("DELETE FROM relation_news RETURNING account, other"))
        news.push_back({row[0], row[1], Between(database, row[0], row[1])});
    return news;
}

}  // namespace Relations
}  // namespace standin
