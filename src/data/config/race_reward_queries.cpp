/*
 * Works out what a race pays: its reward items, the coefficients that scale them, the rank score
 * of a finish and the score milestones behind the stars. Values are read from the battle
 * configuration on the call and not kept here. Some queries catch a failure and return a fallback,
 * while the plain reads of the bonus coefficients let it through to the caller. Both star queries
 * go through `StarMilestonesOf`, so they scale the milestones for laps in the same way.
 */
#include "data/config/race_reward_queries.h"

#include "data/config/campaign_queries.h"
#include "data/config/game_flags.h"
#include "data/config/query_tools.h"
#include "data/records/race/race_level.h"
#include "engine/math/scalar.h"

namespace data::ConfigData {

namespace {

constexpr int PlaysAtFirstScore = 3;

/// Throws when the race or its milestones are missing.
List<int> StarMilestonesOf(int mapIndex, int levelIndex, int numberOfLaps) {
    // No mode is passed to `RaceAt`, so the milestones come from the normal campaign. `Required`
    // turns a missing table into an error that the callers replace with their own fallbacks.
    return MilestonesScoreBasedOnNumberOfLaps(Required(RaceAt(mapIndex, levelIndex).StarScoreMilestones), numberOfLaps);
}

}  // namespace

bool IsInfluencedByRaceResult(RewardType type) {
    return type == RewardType::Currency;
}
bool IsInfluencedByX2Ad(RewardType type) {
    return type == RewardType::Currency;
}
bool IsInfluencedByDifficultType(RewardType type) {
    return type == RewardType::Currency;
}
bool IsInfluencedByScaleReward(RewardType type) {
    return type == RewardType::Currency;
}
bool IsReceiveIfDontQualified(RewardType type) {
    return type == RewardType::Currency;
}

List<Shared<RewardItem>> GetRaceRewards(int mapIndex, int levelIndex, bool isNonlinearCampaign) {
    try {
        const auto mode = isNonlinearCampaign ? CampaignModeType::NonLinear : CampaignModeType::Normal;
        // Copying each item lets a caller scale the amounts without changing the shared
        // configuration.
        return RaceAt(mapIndex, levelIndex, mode).Rewards.Select(&RewardItem::Copy);
    } catch (const Error& error) {
        Log::Error("{}", error.what());
        return List<Shared<RewardItem>>::New();
    }
}

Shared<BonusCoefficient> GetBonusConfficient() {
    return Pve().BonusCoefficient;
}

float GetRankBonusCoefficient(int raceResultValue) {
    const auto bonus = GetBonusConfficient();
    switch (raceResultValue) {
        case 1: return bonus->Rank1;
        case 2: return bonus->Rank2;
        case 3: return bonus->Rank3;
        // Any value outside 1 to 3 lands here, 0 and negative ones included.
        default: return bonus->BelowRank3;
    }
}

float GetReplayBonusCoefficient(bool isWin) {
    return isWin ? GetBonusConfficient()->ReplayWin : GetBonusConfficient()->ReplayLose;
}

float GetQuestCompleteBonusCoefficient(int index) {
    switch (index) {
        case 1: return GetBonusConfficient()->Increase1Star;
        case 2: return GetBonusConfficient()->Increase2Star;
        case 3: return GetBonusConfficient()->Increase3Star;
        // This case does not touch the configuration, so it cannot fail even when the coefficients
        // are missing.
        default: return 0;
    }
}

float GetDifficultCoefficient(DifficultType difficultType) {
    try {
        // The enumerator's number picks the entry, so renumbering `DifficultType` would change
        // which coefficient applies.
        return GetBonusConfficient()->DifficultCoefficient[static_cast<int>(difficultType)];
    } catch (const Error& error) {
        Log::Error("{}", error.what());
        return 1;
    }
}

float GetRaceResultCoefficient(int raceResult) {
    try {
        // Places count from 1 and entries from 0, so the winner reads entry 0.
        return GetBonusConfficient()->RaceResultCoefficient[raceResult - 1];
    } catch (const Error& error) {
        Log::Error("Chưa config RaceResutlCoefficient cho top: {}", raceResult);
        Log::Error("{}", error.what());
        return 1;
    }
}

float GetCashPerExcessPoint() {
    return GetBonusConfficient()->CashPerExcessPoint;
}

int GetEndGameRankScrore(int mapIndex, int matchIndex, int raceResultValue, int playTimes) {
    try {
        const auto items = GetRaceLevel(mapIndex, matchIndex)->RankScoreInGameConfig->RacingModeItems;
        // Clamping gives results beyond the table its last item: with four items, a result of 7
        // reads item 3. An empty table still fails on the index and ends in the fallback.
        const auto item = items[Math::Clamp(raceResultValue, 0, items.Count() - 1)];
        return playTimes <= PlaysAtFirstScore ? item->ScoreFrame1 : item->ScoreFrame2;
    } catch (const Error& error) {
        PrintFailure(error);
        return 0;
    }
}

int GetRankScoreByActionConfig(int actionConfigId, int times) {
    try {
        const auto action =
            FirstWith(Required(Pve().ActionOnGameConfig), &ActionOnGameConfig::ActionID, actionConfigId);
        // An unknown action is worth 0 without a message; only a missing table or configuration is
        // printed.
        return action ? times * action->Score : 0;
    } catch (const Error& error) {
        PrintFailure(error);
        return 0;
    }
}

Shared<AchievementConfig> GetAchivementConfigById(const String& id) {
    const auto found = Quietly([&] { return FirstWith(Pve().AchievementConfigs, &AchievementConfig::Id, id); });
    return found ? found : New<AchievementConfig>({.Id = id});
}

List<int> MilestonesScoreBasedOnNumberOfLaps(const List<int>& starScoreMilestones, int lapsCount) {
    if (lapsCount < 1) return starScoreMilestones;

    // Half the lap count is the factor, as two laps leave the scores unchanged. With three laps it
    // is 1.5, so 50 becomes 75 and 75 becomes 112, the fraction being cut off.
    const float scale = static_cast<float>(lapsCount) * 0.5f;
    return starScoreMilestones.Select(
        [&](int score) { return Math::TruncateToInt(scale * static_cast<float>(score)); });
}

int GetStarByPoint(int mapIndex, int levelIndex, int point, int numberOfLaps) {
    const auto reached = [&](int milestone) { return point >= milestone; };
    // The index of the last milestone reached, plus one, is the star count. With 50, 100 and 200
    // over two laps, 120 points reach index 1 and give 2 stars; 40 points reach none, so -1
    // becomes 0. The milestones must ascend, because a later one that is reached counts the
    // earlier ones too.
    return Quietly([&] { return StarMilestonesOf(mapIndex, levelIndex, numberOfLaps).FindLastIndex(reached) + 1; }, 3);
}

List<int> GetListPointStar(int mapIndex, int levelIndex, int numberOfLaps) {
    if (Flags().IsOnlineMatch()) return nullptr;

    // The fallback scores are returned as they stand, without scaling for laps.
    return Quietly([&] { return StarMilestonesOf(mapIndex, levelIndex, numberOfLaps); }, {50, 100, 200});
}

}  // namespace data::ConfigData
