/*
 * Keeps the ranked seasons and their score table in the database, and reads places, leader boards
 * and rewards from it. No timer ends a season: the entry points ask `RunningSeason`, and the first
 * call after the end brings the residents to their final scores, mails the rewards and opens the
 * next season. Scores get into the table only through `Enter`, so a place is that of the last
 * entered score, not of the account's current one. An account is moved to the new season
 * separately, by `Renew`.
 */
#include "standin/ladder.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "data/config/rank_queries.h"
#include "data/records/player/player_data.h"
#include "data/records/rank/player_rank.h"
#include "data/rules/economy/rewards.h"
#include "data/rules/race/ranked_results.h"
#include "engine/text/format.h"
#include "engine/text/parse.h"
#include "standin/mailbox.h"
#include "standin/residents.h"

namespace standin::Ladder {
namespace {

constexpr int UsualDays = 14;
const DateTime FirstSeason(2025, 1, 6);

struct SeasonRow {
    std::int64_t Id = 0;
    DateTime Start;
    DateTime End;
};

/// A part of the ladder. Of two equal scores, the older one is better.
struct Part {
    std::int64_t Season = 0;
    std::optional<std::int64_t> Region;  ///< The whole world without one.
};

struct Place {
    std::string Account;
    int Score = 0;
};

int ScoreOf(const Account& account) {
    return account.Player->PvPRankData ? account.Player->PvPRankData->RankScore : 0;
}

// Falls back to the usual length when the season has no configuration or one that is not positive.
// The loops in `RunningSeason` rely on a length above zero to come to an end.
TimeSpan LengthOf(std::int64_t season) {
    const auto rules = ConfigData::GetRankSeasonConfig(static_cast<int>(season));
    return TimeSpan::FromDays(rules && rules->SeasonDuration > 0 ? rules->SeasonDuration : UsualDays);
}

// A region of -1 stands for the whole world in the query. Scores of zero are left out, so a new
// season's board starts empty.
std::vector<Place> BestOf(Database& database, const Part& part, int most) {
    std::vector<Place> places;
    for (const auto& row : database.Run(R"(SELECT account, score FROM rank_scores
            WHERE season = ? AND (?2 < 0 OR region = ?2) AND score > 0 ORDER BY score DESC, since LIMIT ?3)",
                                        {part.Season, part.Region.value_or(-1), std::int64_t{most}}))
        places.push_back({row.at(0), ToNumber<int>(row.at(1))});
    return places;
}

/// The account's place in that part of the ladder. One without a score comes after all that have one.
int PlaceOf(Database& database, const Part& part, const Account& account) {
    const auto own = database.Run("SELECT score, since FROM rank_scores WHERE season = ? AND account = ?",
                                  {part.Season, account.Id().Str()});
    const auto number = [&](int column) { return own.empty() ? 0 : ToNumber<std::int64_t>(own.front().at(column)); };
    // Counts those who are better and adds one. With scores of 300, 200 since Monday and 200 since
    // Tuesday, the last finds two ahead and is third. An account without a row, or with a score of
    // zero, counts everyone who has a score.
    const auto rows = database.Run(R"(SELECT 1 + count(*) FROM rank_scores
            WHERE season = ?1 AND (?2 < 0 OR region = ?2) AND score >= max(?3, 1) AND (score > ?3 OR since < ?4))",
                                   {part.Season, part.Region.value_or(-1), number(0), number(1)});
    return ToNumber<int>(rows.at(0).at(0));
}

// The update is skipped when neither region nor score has changed. That keeps the old `since`, so
// entering the same score again does not lose the lead over others with an equal one.
void Enter(Database& database, std::int64_t season, const Account& account) {
    database.Run(
        R"(INSERT INTO rank_scores (season, account, region, score, since) VALUES (?, ?, ?, ?, ?) ON CONFLICT (season, account)
            DO UPDATE SET region = excluded.region, score = excluded.score, since = excluded.since
            WHERE region <> excluded.region OR score <> excluded.score)",
        {season, account.Id().Str(), std::int64_t{account.Player->RegionID}, std::int64_t{ScoreOf(account)},
         DateTime::UtcNow().Ticks()});
}

void MailRewards(Database& database, const Part& part, const List<Shared<TopRankReward>>& bands, const char* text) {
    if (bands.IsEmpty()) return;
    int place = 0;
    const auto residents = Residents::All(database);
    // The bands must be sorted by `TopRank`, rising: the last one tells how many places to read,
    // and the first that reaches a place is the one that counts. With bands to 1, 10 and 100,
    // place 7 gets the second.
    for (const auto& [account, score] : BestOf(database, part, bands.Last()->TopRank)) {
        ++place;
        const auto band = bands.Find([=](const auto& each) { return each->TopRank >= place; });
        // Residents get no mail but keep their place, so the player behind one does not move up a
        // band.
        if (!band || residents.contains(account)) continue;
        Mailbox::Send(database, account,
                      {.title = "Mail/SeasonTitle",
                       .message = text,
                       .reward = band->Rewards,
                       .mailType = MailType::SystemReward});
    }
}

// The world and each region are rewarded separately, so one player can get both mails.
void RewardTheBest(Database& database, std::int64_t season) {
    const int id = static_cast<int>(season);
    MailRewards(database, {season}, ConfigData::GetPVPTopWorldRankRewards(id), "Mail/SeasonWorldText");
    for (const auto& row : database.Run("SELECT DISTINCT region FROM rank_scores WHERE season = ?", {season}))
        MailRewards(database, {season, ToNumber<std::int64_t>(row.at(0))}, ConfigData::GetPVPTopRegionRankRewards(id),
                    "Mail/SeasonCountryText");
}

/// The residents race as well. They begin at nothing, and come to the score of their rank by the season's end.
void LetResidentsRace(Database& database, const SeasonRow& season) {
    // Whole hours keep the scores still within an hour, so that repeated calls mostly find nothing
    // to save. In a season of 336 hours, 84.5 hours in, the share is 84 / 336 = 0.25, and a
    // resident whose best is 2000 stands at 500.
    const double hours = std::floor((DateTime::UtcNow() - season.Start).TotalHours());
    const double share = std::clamp(hours / (season.End - season.Start).TotalHours(), 0.0, 1.0);
    for (const auto& id : Residents::All(database)) {
        const auto resident = database.Load(id);
        const int score = static_cast<int>(share * resident->Player->PlayerRank->BestRankScore);
        if (ScoreOf(*resident) == score && share < 1) continue;  // By the end, it may still be the former season's.
        Rules::SetRankScore(*resident->Player, score);
        database.Save(resident);
        Enter(database, season.Id, *resident);
    }
}

/// Sends what a player has earned in a season and not claimed by its end.
void MailUnclaimed(Database& database, const Account& account, int season) {
    auto rewards = List<Shared<RewardItem>>::New();
    for (const auto& milestone : Rules::DueRankMilestones(*account.Player, season))
        rewards.AddRange(milestone->Rewards);
    if (rewards.IsEmpty()) return;
    Mailbox::Send(database, account.Id(),
                  {.title = "Mail/SeasonTitle",
                   .message = "Mail/SeasonMilestonesText",
                   .reward = Rules::MergeRewards(rewards),
                   .mailType = MailType::SystemReward});
}

void Begin(Database& database, const SeasonRow& season) {
    database.Run("INSERT INTO rank_seasons (id, start, ends) VALUES (?, ?, ?)",
                 {season.Id, season.Start.Ticks(), season.End.Ticks()});
}

SeasonRow RunningSeason(Database& database) {
    const auto now = DateTime::UtcNow();
    const auto rows = database.Run("SELECT id, start, ends FROM rank_seasons ORDER BY id DESC LIMIT 1");
    // Stands in for a season before the first: it has no row and ends where the first begins, so
    // an empty database goes through the same change of season as any other.
    SeasonRow season{0, {}, FirstSeason};
    if (!rows.empty()) {
        const auto number = [&](int column) { return ToNumber<std::int64_t>(rows.front().at(column)); };
        season = {number(0), DateTime::FromTicks(number(1)), DateTime::FromTicks(number(2))};
    }
    // It may have begun by a clock that was far ahead. Only then is the design asked, which may yet load.
    const bool isAhead = now > FirstSeason && now < season.Start;
    const auto length = isAhead ? LengthOf(season.Id) : TimeSpan();
    // The season is moved back only when it starts more than its own length ahead; a smaller gap
    // is left alone. With a length of 14 days and a start 40 days ahead, three steps bring the
    // start to 2 days ago. The number stays the same, so scores entered under it still count.
    if (isAhead && now + length < season.Start) {
        while (now < season.Start) season = {season.Id, season.Start - length, season.Start};
        database.Run("UPDATE rank_seasons SET start = ?, ends = ? WHERE id = ?",
                     {season.Start.Ticks(), season.End.Ticks(), season.Id});
    }
    if (now < season.End) return season;

    // The order matters: the residents' final scores decide who stands where when the rewards go
    // out, and the new row comes last, because from then on the old season is no longer found.
    // After a long pause the loop passes over whole seasons: if season 3 ended 30 days ago and
    // each lasts 14, then 4 and 5 get no row and 6 begins.
    if (season.Id > 0) LetResidentsRace(database, season);
    RewardTheBest(database, season.Id);
    while (now >= season.End) season = {season.Id + 1, season.End, season.End + LengthOf(season.Id + 1)};
    Begin(database, season);
    return season;
}

}  // namespace

PVPSeasonInfo Season(Database& database) {
    const auto season = RunningSeason(database);
    const auto text = [](DateTime time) { return ToText(time, "yyyy-MM-dd HH:mm:ss"); };
    return {.SeasonID = static_cast<int>(season.Id),
            .StartTime = text(season.Start),
            .EndTime = text(season.End),
            .Duration = static_cast<int>((season.End - season.Start).TotalDays())};
}

// Only moves the end to the present. The next call that asks for the running season finds it over,
// rewards it and begins another from that moment.
void EndSeason(Database& database) {
    database.Run("UPDATE rank_seasons SET ends = ? WHERE id = ?",
                 {DateTime::UtcNow().Ticks(), RunningSeason(database).Id});
}

void Renew(Database& database, Account& account) {
    const int season = static_cast<int>(RunningSeason(database).Id);
    // Zero marks an account that has not been in a season yet, so there is nothing to settle.
    // After several missed seasons, only the one last noted is settled. The account is changed in
    // memory and not saved here.
    const int former = std::exchange(account.RankSeason, season);
    if (former == 0 || former == season) return;
    // Comes before `BeginRankSeason`, so that the due milestones are worked out from the player as
    // the former season left them.
    MailUnclaimed(database, account, former);
    Rules::BeginRankSeason(*account.Player);
}

void Enter(Database& database, const Account& account) {
    Enter(database, RunningSeason(database).Id, account);
}

GetPVPLeaderBoardResponse Best(Database& database, const Account& account, int most) {
    const auto racers = [&](const Part& part) {
        auto rows = List<Shared<PVPLeaderBoardData>>::New();
        for (const auto& [id, score] : BestOf(database, part, most)) {
            const auto owner = database.Load(id);
            const auto& racer = *owner->Player;
            rows.Add(New<PVPLeaderBoardData>({.AccountID = racer.AccountId,
                                              .NickName = racer.NickName,
                                              .AvatarID = racer.AvatarId,
                                              .BorderID = racer.BorderId,
                                              .RegionID = racer.RegionID,
                                              .RankScore = score}));
        }
        return rows;
    };
    const auto season = RunningSeason(database);
    // Brings the residents up to the present hour before the boards and places are read. All four
    // results use the one season fetched above, so they cannot straddle a change of season.
    LetResidentsRace(database, season);
    const Part world{season.Id};
    const Part country{world.Season, account.Player->RegionID};
    return {.WorldLeaderBoardItems = racers(world),
            .CountryLeaderBoardItems = racers(country),
            .PlayerWorldRank = PlaceOf(database, world, account),
            .PlayerCountryRank = PlaceOf(database, country, account)};
}

}  // namespace standin::Ladder
