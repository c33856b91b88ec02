/*
 * Judges whether a reported race is possible and whether a stage is open to the player, and finds
 * the chests that a stage can bring. Reach is measured in stage numbers that run on over all maps,
 * from the last stage raced, with some slack for late reports. A report's figures are held against
 * fixed limits instead. CanWinChestNext combines reach and chests: it walks the stages in order
 * and looks for the chest among those not yet won.
 */
#include "data/rules/race/race_limits.h"

#include <cmath>

#include "data/config/campaign_queries.h"
#include "data/config/unlock_queries.h"
#include "data/records/campaign/campaign_config.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/combat/combat_info.h"
#include "data/records/race/achievement.h"
#include "data/records/race/entrance_requirement.h"
#include "data/records/race/race_level.h"
#include "data/rules/race/campaign_results.h"
#include "data/rules/race/race_rewards.h"

namespace data::Rules {
namespace {

/// The queue passes over at most two calls in a row.
constexpr int LateReports = 2;

constexpr float LongestRaceSeconds = 24 * 3600;
constexpr float LongestRaceKilometres = 10'000;
constexpr int MostLaps = 100;
constexpr int MostItemUses = 10'000;

/// Counted from 1 over all maps; 0 for none.
int LastStageRaced(const PlayerData& player) {
    const int map = player.CampaignProcess.Count() - 1;
    if (map < 0) return 0;
    const int raced = player.CampaignProcess[map]->MatchProcessData.Count();
    // A map without raced stages counts up to the end of the one before: if its first stage is
    // number 11, the answer is 10.
    return raced > 0 ? ConfigData::GetMatchNumber(map, raced - 1) : ConfigData::GetMatchNumber(map, 0) - 1;
}

int PassedStagesOf(const PlayerData& player, int map) {
    if (!player.CampaignProcess.HasIndex(map)) return 0;
    return player.CampaignProcess[map]->MatchProcessData.Count(&ConfigData::IsStageWon);
}

Shared<RaceLevel> DesignOf(CampaignModeType mode, int map, int level) {
    return ConfigData::GetMapConfig(map, mode)->RaceConfig->RaceLevels[level];
}

bool IsWithin(float value, float most) {
    // Both ends count as within, while NaN and the infinities do not.
    return std::isfinite(value) && value >= 0 && value <= most;
}

}  // namespace

bool IsWithinReach(const PlayerData& player, CampaignModeType mode, int map, int level) {
    // The next stage and the slack: after stage 5, this is 5 + 1 + 2 = 8.
    const int reach = LastStageRaced(player) + 1 + LateReports;
    if (mode == CampaignModeType::Normal) return ConfigData::GetMatchNumber(map, level) <= reach;

    const auto requirement = DesignOf(mode, map, level)->EntranceRequirement;
    const auto passesNeeded = requirement ? requirement->MatchUnlockAmounts : nullptr;
    // The map is judged by its first stage, and the level by the stages won on that map: if it
    // needs 5, 3 are enough, as two reports may be late. A level without an entry in the list
    // needs none.
    return ConfigData::GetMatchNumber(map, 0) <= reach &&
           (!passesNeeded.HasIndex(level) || PassedStagesOf(player, map) + LateReports >= passesNeeded[level]);
}

// A fixed allowance, plus the way at 1.3 times the top speed: 50 a second for 100 seconds gives 60
// + 6500 = 6560. Speed and result must share the same unit of length.
float FurthestPossible(float topSpeed, double seconds) {
    constexpr float MostSpeedUp = 1.3f;
    constexpr float LongestBlink = 60;
    return LongestBlink + MostSpeedUp * topSpeed * static_cast<float>(seconds);
}

bool IsPossibleRace(const RaceInfo& race) {
    const bool hasPossibleLength = IsWithin(race.RaceTime, LongestRaceSeconds) &&
                                   IsWithin(race.RaceDistance, LongestRaceKilometres) && race.NumberOfLaps >= 0 &&
                                   race.NumberOfLaps <= MostLaps;
    // The order matters: AchievementPoints rounds to whole numbers, so it is called only once all
    // units are known to be finite and within their limit.
    return hasPossibleLength && race.ItemsUsedInGame.All([](const auto& used) {
        return used->ItemCount >= 0 && used->ItemCount <= MostItemUses;
    }) && race.AchivementResults.All([](const auto& result) {
        return IsWithin(result->Units, MostAchievementUnits);
    }) && AchievementPoints(race) <= MostAchievementPoints;
}

// A qualified race must have a place on the podium, any other just one from 1 up.
bool IsPossibleResult(const UpdateRaceResultRequest& report) {
    const auto& race = *report.RaceInfo;
    // Not by the stage's mode: who has raced it offline may have done so by an earlier design, in which it had another.
    const bool hasPossiblePlace =
        race.RaceResultValue >= 1 && (!report.Qualified || race.RaceResultValue <= PodiumPlaces);
    return hasPossiblePlace && IsPossibleRace(race);
}

List<String> ChestsForWinning(CampaignModeType mode, int map, int level) {
    const auto design = DesignOf(mode, map, level);
    auto lines = design->Rewards.Where([](const auto& line) { return line->RewardType == RewardType::Chest; });
    // This chest belongs to the normal mode alone, while those among the stage's rewards count in
    // each mode.
    if (design->ChestReward && mode == CampaignModeType::Normal) lines.Add(design->ChestReward);
    return lines.Select([](const auto& line) { return String(std::to_string(line->ItemId)); });
}

bool CanWinChestNext(const PlayerData& player, const String& chestId) {
    for (int map = 0; map < ConfigData::GetTotalMap(); ++map) {
        for (int level = 0; level < ConfigData::GetMaxMatchOnMap(map); ++level) {
            // Stage numbers rise along this walk and the reach stays the same, so nothing after
            // the first stage out of reach can be within it.
            if (!IsWithinReach(player, CampaignModeType::Normal, map, level)) return false;
            const bool isWon = IsWinningPlace(BestPlaceSoFar(player, map, level));
            // Won stages are passed over, since FinishRace gives no chest for winning a normal
            // stage again.
            if (!isWon && ChestsForWinning(CampaignModeType::Normal, map, level).Contains(chestId)) return true;
        }
    }
    return false;
}

}  // namespace data::Rules
