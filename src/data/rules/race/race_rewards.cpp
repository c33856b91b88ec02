#include "data/rules/race/race_rewards.h"

#include <algorithm>

#include "data/config/campaign_queries.h"
#include "data/config/race_reward_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/race/battle_config.h"
#include "data/records/race/mode_configs.h"
#include "data/records/race/race_level.h"
#include "data/rules/race/campaign_results.h"
#include "engine/math/scalar.h"

namespace data::Rules {
namespace {

float OwnMultiplier(const PlayerData& player, const RewardItem& line) {
    if (line.RewardType == RewardType::Exp) return std::max(player.ExpScale, 1.0f);
    const bool isCash = line.RewardType == RewardType::Currency && line.ItemId == static_cast<int>(CurrencyId::Cash);
    return isCash ? std::max(player.CashScale, 1.0f) : 1.0f;
}

}  // namespace

int BestPlaceSoFar(const PlayerData& player, int mapIndex, int levelIndex) {
    if (!player.CampaignProcess.HasIndex(mapIndex)) return 0;
    const auto matches = player.CampaignProcess[mapIndex]->MatchProcessData;
    return matches.HasIndex(levelIndex) ? matches[levelIndex]->RaceResultValue : 0;
}

int WinningPlaces(ModePlay mode, const Shared<RaceLevel>& race) {
    if (mode == ModePlay::Solo) return 1;
    const auto config = mode == ModePlay::Elimination ? race->EliminationRoundConfig : nullptr;
    return config ? config->WinningPositions : PodiumPlaces;
}

int RocketHitsToWin(const Shared<RaceLevel>& race) {
    return race->RocketModeConfig->RocketHitRequired + 1;
}

int PlaceThatCounts(int finishPosition, bool isWon) {
    return isWon ? std::clamp(finishPosition, 1, PodiumPlaces) : std::max(finishPosition, PodiumPlaces + 1);
}

bool IsWinningPlace(int place) {
    return place != 0 && place <= PodiumPlaces;
}

RaceOutcome OutcomeOf(const PlayerData& player, const UpdateRaceResultRequest& report) {
    const auto& race = *report.RaceInfo;
    const auto mode = static_cast<CampaignModeType>(report.CampaignModePlay);
    return {
        .MapIndex = race.MapIndex,
        .LevelIndex = race.LevelIndex,
        .Mode = mode,
        .Place = std::max(race.RaceResultValue, 1),
        .Score = AchievementPoints(race),
        .Laps = race.NumberOfLaps,
        .IsQualified = report.Qualified,
        .WasWonBefore =
            mode == CampaignModeType::Normal && IsWinningPlace(BestPlaceSoFar(player, race.MapIndex, race.LevelIndex)),
    };
}

int RaceRewardQuantity(const PlayerData& player, const RaceOutcome& outcome, const RewardItem& line) {
    if (outcome.Mode == CampaignModeType::Normal && outcome.WasWonBefore) return 0;
    if (!outcome.IsQualified && !ConfigData::IsReceiveIfDontQualified(line.RewardType)) return 0;

    auto quantity = static_cast<float>(line.Quantity);
    if (ConfigData::IsInfluencedByRaceResult(line.RewardType))
        quantity *= ConfigData::GetRaceResultCoefficient(outcome.Place);
    if (outcome.Mode == CampaignModeType::NonLinear && ConfigData::IsInfluencedByDifficultType(line.RewardType))
        quantity *= ConfigData::GetDifficultCoefficient(static_cast<DifficultType>(outcome.LevelIndex));
    return Math::RoundToInt(quantity * OwnMultiplier(player, line));
}

Shared<RewardItem> ExcessScoreBonus(const PlayerData& player, const RaceOutcome& outcome) {
    if (outcome.Mode != CampaignModeType::Normal || outcome.WasWonBefore || !outcome.IsQualified) return nullptr;

    // Not by `GetListPointStar`, which goes by the race that this game is in. The server hears of it later.
    const auto milestones = ConfigData::GetRaceLevel(outcome.MapIndex, outcome.LevelIndex)->StarScoreMilestones;
    if (milestones.IsEmpty()) return nullptr;
    const int lastStar = ConfigData::MilestonesScoreBasedOnNumberOfLaps(milestones, outcome.Laps).Last();
    const auto excess = static_cast<float>(std::max(outcome.Score, lastStar) - lastStar);
    const auto cash = static_cast<float>(Math::RoundToInt(ConfigData::GetCashPerExcessPoint() * excess));
    const auto bonus = RewardItem::Granted(RewardType::Currency, static_cast<int>(CurrencyId::Cash), 0);
    bonus->Quantity = Math::RoundToInt(OwnMultiplier(player, *bonus) * cash);
    return bonus;
}

List<Shared<RewardItem>> RaceRewards(const PlayerData& player, const RaceOutcome& outcome) {
    auto lines =
        ConfigData::GetRaceRewards(outcome.MapIndex, outcome.LevelIndex, outcome.Mode == CampaignModeType::NonLinear);
    for (const auto& line : lines) line->Quantity = RaceRewardQuantity(player, outcome, *line);
    if (const auto bonus = ExcessScoreBonus(player, outcome)) lines.Add(bonus);
    return lines.Where([](const auto& line) { return line->Quantity > 0 && line->RewardType != RewardType::Chest; });
}

List<Shared<RewardItem>> RaceAdBonus(const List<Shared<RewardItem>>& raceRewards) {
    const float extra = ConfigData::GetBonusConfficient()->AdsBonus - 1;
    auto bonus = List<Shared<RewardItem>>::New();
    for (const auto& line : raceRewards) {
        if (!ConfigData::IsInfluencedByX2Ad(line->RewardType)) continue;
        const int quantity = Math::RoundToInt(extra * static_cast<float>(line->Quantity));
        bonus.Add(RewardItem::Granted(line->RewardType, line->ItemId, quantity));
    }
    return bonus;
}

}  // namespace data::Rules
