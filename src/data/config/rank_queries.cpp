/*
 * Translates between scores and ranks, and looks up the points and season rewards that go with
 * them. Two separate tables are involved: the ladder, a root table grouped by rank type, and the
 * converters, which belong to the PvP configuration. Converter lookups walk the list in order and
 * depend on ascending scores. Failures are mostly logged or printed here and turned into an empty
 * answer, so callers must be ready for 0, null or an empty list.
 */
#include "data/config/rank_queries.h"

#include "common/console/console_extensions.h"
#include "data/config/query_tools.h"
#include "data/records/race/battle_config.h"
#include "data/records/values/reward_item.h"
#include "engine/text/parse.h"

namespace data::ConfigData {

namespace {

Shared<RankConfig> LastOfRankType(int rankType) {
    // Last means last in the configured order, not the highest score.
    return GetListRankConfigByRankType(rankType).LastOrDefault();
}

/// In the ladder's order. A ladder that lacks the rank type is reported.
List<int> ThresholdsOf(int rankType) {
    const auto entries = GetListRankConfigByRankType(rankType);
    // Null means there is no ladder at all and stays silent; an empty list means the ladder exists
    // but lacks this rank type.
    if (!entries.IsNull() && entries.IsEmpty())
        PrintFailure(MissingError(fmt::format("The ladder has no rank type {}", rankType)));
    return entries.Select(&RankConfig::RankScore);
}

Shared<RankTypeConverter> ConverterOfScore(const List<Shared<RankTypeConverter>>& converters, int score) {
    // The comparison is strict, so a score equal to a threshold belongs to the next converter.
    // With thresholds 100, 200 and 300, a score of 100 gives the second one and 350 falls through
    // to the last.
    const auto above = converters.Find([&](const auto& converter) { return converter->RankScore > score; });
    return above ? above : converters.LastOrDefault();
}

template <class Query>
std::invoke_result_t<Query> QueryConverters(Query query) {
    try {
        return query();
    } catch (const Error&) {
        Log::Error("Chua config ranking type");
        return {};
    }
}

List<Shared<TopRankReward>> TopRewardsOf(int seasonId, List<Shared<TopRankReward>> RankingSeasonConfig::* board,
                                         std::string_view queryName) {
    if (const auto season = GetRankSeasonConfig(seasonId)) return (*season).*board;

    // `GetRankSeasonConfig` has already logged its own error; this one adds which query was
    // asking.
    Log::Error("{}: No season found", queryName);
    return List<Shared<TopRankReward>>::New();
}

}  // namespace

List<Shared<RankConfig>> GetListRankConfigByRankType(int rankType) {
    const auto ladder = Section(&CarConfig::RankConfigs);
    return ladder.IsNull() ? nullptr : AllWith(ladder, &RankConfig::RankType, rankType);
}

Shared<RankConfig> GetLastRankConfigByRankType(int rankType) {
    const auto last = LastOfRankType(rankType);
    return last ? last : New<RankConfig>({.Rewards = List<Shared<RewardItem>>::New(), .RankType = 1});
}

Shared<RankConfig> GetNextRankConfig(int currentRankType) {
    // Absent when the ladder has no higher rank type.
    return LastOfRankType(currentRankType + 1);
}
int GetLastPreviousRankPoint(int currentRankType) {
    return ThresholdsOf(currentRankType - 1).LastOrDefault();
}

int GetRankValueToUpRank(int rankType) {
    auto scores = ThresholdsOf(rankType);
    // `Select` made a new list, so sorting it leaves the ladder's order alone. Thresholds 100, 300
    // and 200 give 200, and a single threshold gives 0.
    scores.Sort();
    return scores.LastOrDefault() - scores.FirstOrDefault();
}

List<Shared<RankTypeConverter>> GetRankTypeConverters() {
    return Pvp().RankTypeConverters;
}

int GetRankIdByScore(int score) {
    // Unlike `GetRankTypeConverterByScore`, this does not sort first, so it relies on the
    // converters already being in ascending order.
    return QueryConverters(
        [&] { return MemberOf(ConverterOfScore(GetRankTypeConverters(), score), &RankTypeConverter::RankId); });
}

Shared<RankTypeConverter> GetRankTypeConverterByScore(int score) {
    return QueryConverters([&] {
        // This is another handle to the configuration's list rather than a copy, so the sort below
        // also affects the queries that walk it later.
        auto converters = Required(Pvp().RankTypeConverters);
        converters.Sort([](const auto& a, const auto& b) { return a->RankScore < b->RankScore; });
        return ConverterOfScore(converters, score);
    });
}

Shared<RankTypeConverter> GetRankTypeConverterById(int rankId) {
    return QueryConverters([&] { return FirstWith(GetRankTypeConverters(), &RankTypeConverter::RankId, rankId); });
}

Vector2 GetRankPointRangeById(int rankId) {
    float lower = 0;
    try {
        for (const auto& converter : GetRankTypeConverters()) {
            const auto upper = static_cast<float>(converter->RankScore);
            // Each range starts where the previous converter ended. With thresholds 100, 200 and
            // 300, the second rank gets 100 to 200 and the first starts at 0.
            if (converter->RankId == rankId) return {lower, upper};
            lower = upper;
        }
    } catch (const Error&) {
        Log::Error("Chua config ranking type converter");
    }
    // Reached for an unknown rank, where `lower` holds the last threshold, or after a failure,
    // where it is still 0 if nothing was read.
    return {lower, lower};
}

int GetRankBonusPoints(int rank) {
    try {
        // A rank without an entry quietly gives 0; the error below is for a configuration that
        // cannot be read.
        return Pvp().RankBonusPoints.GetOrDefault(rank);
    } catch (const Error&) {
        Log::Error("Chua config RankBonusPoints {}", rank);
        return 0;
    }
}

int GetRankPoint(int dataRankNumber) {
    try {
        return Pvp().RankBonusPoints[dataRankNumber];
    } catch (const Error&) {
        ConsoleExtensions::LogFullException();
        return 0;
    }
}

Shared<RankingSeasonConfig> GetRankSeasonConfig(int seasonId) {
    try {
        const auto& seasons = Pvp().RankingSeasonConfigs;
        // Guards the remainder below against division by zero.
        if (!seasons.IsEmpty()) {
            // The remainder is matched against `SeasonId`, not used as an index, so the configured
            // ids need to run from 0. With four seasons, id 6 finds season 2 and id 4 finds season
            // 0.
            if (auto season = FirstWith(seasons, &RankingSeasonConfig::SeasonId, seasonId % seasons.Count()))
                return season;
        }
        Log::Error("GetRankingSeasonConfig: No season found ");
    } catch (const Error&) {
        Log::Error("Chua config RankingSeasonConfig");
    }
    return nullptr;
}

List<Shared<TopRankReward>> GetPVPTopWorldRankRewards(int seasonId) {
    return TopRewardsOf(seasonId, &RankingSeasonConfig::TopRankWorldRewards, "GetPVPTopWorldRankRewards");
}
List<Shared<TopRankReward>> GetPVPTopRegionRankRewards(int seasonId) {
    return TopRewardsOf(seasonId, &RankingSeasonConfig::TopRankRegionRewards, "GetPVPTopRegionRankRewards");
}

List<Shared<RankMilestoneReward>> GetRankMileStoneReward(int seasonId, int rankId) {
    // `MemberOf` passes absence along, so a missing season or rank needs no check until the end,
    // where it becomes an empty list.
    const auto byRank = MemberOf(GetRankSeasonConfig(seasonId), &RankingSeasonConfig::RankRewardProcess);
    const auto rewards = MemberOf(byRank.GetOrDefault(rankId), &RankRewardProcess::RankMilestoneRewards);
    return rewards.IsNull() ? List<Shared<RankMilestoneReward>>::New() : rewards;
}

DateTime ConvertStringToDateTime(const String& stringTime, const String& format) {
    if (const auto exact = ParseDateTime(stringTime, format)) return *exact;
    return ParseDateTime(stringTime).value_or(DateTime::MinValue());
}

}  // namespace data::ConfigData
