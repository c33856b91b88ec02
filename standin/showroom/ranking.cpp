#include "standin/showroom/ranking.h"

#include <algorithm>

#include "engine/text/parse.h"
#include "standin/relations.h"
#include "standin/showroom/showrooms.h"

namespace standin::ShowRoomRanking {
namespace {

constexpr int MostRows = 50;
constexpr std::int64_t World = -1;  ///< In place of a region.

Shared<ShowRoomInfoData> LineOf(const Account& account, int rank) {
    const auto& player = *account.Player;
    const auto& showRoom = *account.ShowRoom;
    return New<ShowRoomInfoData>({.AccountID = player.AccountId,
                                  .NickName = player.NickName,
                                  .AvatarID = player.AvatarId,
                                  .BorderID = player.BorderId,
                                  .RegionID = player.RegionID,
                                  .Level = showRoom.Level,
                                  .Rank = rank,
                                  .ShowRoomPoint = showRoom.ShowRoomPoint->GetTotalPoint()});
}

List<Shared<ShowRoomInfoData>> BestOf(Database& database, std::int64_t region) {
    auto lines = List<Shared<ShowRoomInfoData>>::New();
    for (const auto& row : database.Run(R"(SELECT account FROM showroom_ranks WHERE ?1 < 0 OR region = ?1
            ORDER BY points DESC, since LIMIT ?2)",
                                        {region, std::int64_t{MostRows}}))
        lines.Add(LineOf(*database.Load(row.at(0)), lines.Count()));
    return lines;
}

Shared<ShowRoomInfoData> OwnLine(Database& database, const Account& account, std::int64_t region) {
    const auto better = database.Run(R"(SELECT count(*) FROM showroom_ranks AS other
            JOIN showroom_ranks AS own ON own.account = ?2 WHERE (?1 < 0 OR other.region = ?1)
            AND (other.points > own.points OR (other.points = own.points AND other.since < own.since)))",
                                     {region, account.Id().Str()});
    return LineOf(account, ToNumber<int>(better.at(0).at(0)));
}

}  // namespace

void Enter(Database& database, Account& account) {
    const auto id = account.Id().Str();
    if (!account.ShowRoom) {
        database.Run("DELETE FROM showroom_ranks WHERE account = ?", {id});
        return;
    }
    ShowRooms::CountPoints(account);
    database.Run(
        R"(INSERT INTO showroom_ranks (account, region, points, since) VALUES (?, ?, ?, ?) ON CONFLICT (account)
            DO UPDATE SET region = excluded.region, points = excluded.points, since = excluded.since
            WHERE region <> excluded.region OR points <> excluded.points)",
        {id, std::int64_t{account.Player->RegionID}, std::int64_t{account.ShowRoom->ShowRoomPoint->GetTotalPoint()},
         DateTime::UtcNow().Ticks()});
}

GetShowRoomRankReponse Best(Database& database, Account& account) {
    ShowRooms::Of(account);
    Enter(database, account);
    const std::int64_t region = account.Player->RegionID;

    auto friends = FriendsOf(database, account);
    friends.Add(LineOf(account, 0));
    friends = friends.OrderByDescending(&ShowRoomInfoData::ShowRoomPoint);
    for (int rank = 0; rank < friends.Count(); ++rank) friends[rank]->Rank = rank;

    return {.ShowRoomWorldRanks = BestOf(database, World),
            .ShowRoomFriendRanks = friends.Slice(0, MostRows),
            .PlayerWorldRank = OwnLine(database, account, World),
            .PlayerFriendRank = friends.Find([&](const auto& line) { return line->AccountID == account.Id(); }),
            .ShowRoomRegionRanks = BestOf(database, region),
            .PlayerRegionRank = OwnLine(database, account, region)};
}

List<Shared<ShowRoomInfoData>> FriendsOf(Database& database, const Account& account) {
    auto lines = List<Shared<ShowRoomInfoData>>::New();
    for (const auto& [id, status] : Relations::Of(database, account.Id().Str())) {
        if (status != FriendStatus::Accept) continue;
        if (const auto other = database.Load(id); other->ShowRoom) lines.Add(LineOf(*other, lines.Count()));
    }
    return lines;
}

}  // namespace standin::ShowRoomRanking
