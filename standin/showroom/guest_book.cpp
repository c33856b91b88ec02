#include "standin/showroom/guest_book.h"

#include "data/records/rank/leaderboard.h"
#include "engine/text/parse.h"
#include "standin/other_players.h"
#include "standin/relations.h"

namespace standin::GuestBook {
namespace {

constexpr std::int64_t MostPages = 50;
const auto LengthOfAVisit = TimeSpan::FromMinutes(5);

}  // namespace

bool Sign(Database& database, const std::string& ownerId, const std::string& visitorId) {
    const bool mayMeet =
        ownerId != visitorId && !HasBlocked(database, ownerId, visitorId) && !HasBlocked(database, visitorId, ownerId);
    if (!mayMeet || !database.Load(ownerId)) return false;

    const auto now = DateTime::UtcNow();
    const auto current = database.Run("SELECT 1 FROM showroom_visits WHERE owner = ? AND visitor = ? AND time > ?",
                                      {ownerId, visitorId, (now - LengthOfAVisit).Ticks()});
    if (!current.empty()) return false;

    database.Run("INSERT INTO showroom_visits (owner, visitor, time) VALUES (?, ?, ?)",
                 {ownerId, visitorId, now.Ticks()});
    database.Run(R"(DELETE FROM showroom_visits WHERE owner = ?1 AND id NOT IN
            (SELECT id FROM showroom_visits WHERE owner = ?1 ORDER BY id DESC LIMIT ?2))",
                 {ownerId, MostPages});
    return true;
}

List<Shared<ShowRoomVisitTime>> Of(Database& database, const std::string& ownerId) {
    auto visits = List<Shared<ShowRoomVisitTime>>::New();
    for (const auto& row :
         database.Run("SELECT visitor, time FROM showroom_visits WHERE owner = ? ORDER BY id DESC", {ownerId})) {
        visits.Add(New<ShowRoomVisitTime>(
            {InfoOf(*database.Load(row.at(0))), DateTime::FromTicks(ToNumber<std::int64_t>(row.at(1)))}));
    }
    return visits;
}

}  // namespace standin::GuestBook
