/*
 * Applies a finished race, campaign or ranked, to the player and gathers what it brought. Both
 * kinds work on a copy of the race, in which the place is replaced by the one that counts, and
 * derive rewards and quest actions from it. For the campaign, outcome and chests are settled
 * before the race is recorded, as they depend on what had been won until then. A ranked race goes
 * on to the season's wins, the streak and the rank score.
 */
#include "data/rules/race/finished_race.h"

#include "data/config/campaign_queries.h"
#include "data/config/pvp_queries.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/rank/player_rank.h"
#include "data/rules/player/belongings.h"
#include "data/rules/race/campaign_results.h"
#include "data/rules/race/race_limits.h"
#include "data/rules/race/race_rewards.h"
#include "data/rules/race/ranked_results.h"

namespace data::Rules {
namespace {

/// Leaves room for the stages whose reports come late: the campaign's rule only appends.
void SkipStagesBefore(PlayerData& player, const RaceInfo& race) {
    // For stage 3 of map 2, maps 0 and 1 get all their stages and map 2 gets 0 to 2. Stage 3
    // itself is left to RecordCampaignRace, and entries that exist are kept.
    for (int map = 0; map <= race.MapIndex; ++map) {
        const int stages = map < race.MapIndex ? ConfigData::GetMaxMatchOnMap(map) : race.LevelIndex;
        // At stage 0 of a new map there is nothing to fill, and the map is not added, so that
        // RecordCampaignRace still sees it as new.
        if (stages > 0 && !player.CampaignProcess.HasIndex(map)) player.CampaignProcess.Add(New<MapProcessData>());
        for (int stage = 0; stage < stages; ++stage) {
            auto& matches = player.CampaignProcess[map]->MatchProcessData;
            if (!matches.HasIndex(stage)) matches.Add(New<MatchProcessData>());
        }
    }
}

// `firstPlaces` picks the counter, so that both kinds of race can share this. The equipped car is
// counted whatever the place.
void CountInProfile(const PlayerData& player, const Shared<GetProfileResponseData>& profile,
                    int GetProfileResponseData::* firstPlaces, int place) {
    if (!profile) return;
    if (place == 1) ++((*profile).*firstPlaces);
    if (const auto car = FindEquippedCar(player)) ++profile->FavoriteCars.GetOrAdd(car->InstanceID);
}

/// A win in a cycle of three brings a chest.
List<String> CountRankedWin(PlayerData& player, int seasonId) {
    // Includes this race, so at three wins a chest it is the wins 3, 6 and 9 that bring one. The
    // count is stored even if no chest is configured.
    const int wins = RankedWins(player, seasonId) + 1;
    SetRankedWins(player, seasonId, wins);
    const auto chest = ConfigData::GetPvPEndGameChestReward();
    if (!chest || wins % RankedWinsForAChest != 0) return nullptr;
    return {std::to_string(chest->ItemId)};
}

}  // namespace

FinishedRace FinishRace(PlayerData& player, const Shared<GetProfileResponseData>& profile,
                        const UpdateRaceResultRequest& report) {
    auto counted = report;
    // Copying the report copies only its pointer to the race. Without a record of its own, the new
    // place would show up in the caller's report.
    counted.RaceInfo = New<RaceInfo>(*report.RaceInfo);
    auto& race = *counted.RaceInfo;
    race.RaceResultValue = PlaceThatCounts(race.RaceResultValue, report.Qualified);

    // Has to precede RecordCampaignRace, after which a first win would look like a repeated one.
    const auto outcome = OutcomeOf(player, counted);
    const bool isNormal = outcome.Mode == CampaignModeType::Normal;
    FinishedRace finished{.Rewards = RaceRewards(player, outcome), .QuestActions = QuestActionsOf(race, outcome.Mode)};
    // A normal stage brings its chests only until it is won, the other modes for each qualified
    // race.
    if (report.Qualified && !(isNormal && outcome.WasWonBefore))
        finished.Chests = ChestsForWinning(outcome.Mode, race.MapIndex, race.LevelIndex);

    if (isNormal) SkipStagesBefore(player, race);
    finished.IsFirstPass =
        RecordCampaignRace(player, race, report.CampaignModePlay, StarsOf(counted), report.Qualified);
    ++player.TotalRaceFinished;
    CountInProfile(player, profile, &GetProfileResponseData::FirstPlaceCount, race.RaceResultValue);
    return finished;
}

FinishedRace FinishRace(PlayerData& player, const Shared<GetProfileResponseData>& profile,
                        const UpdateRaceResultRequestPvP& report, int seasonId) {
    auto race = *report.RaceInfo;
    const int place = report.FinishPosition;
    race.RaceResultValue = PlaceThatCounts(place, report.Qualified);
    // Quests know no ranked mode, so a podium place here counts as WinNormalMode.
    FinishedRace finished{.Rewards = RankedRaceRewards(race.RaceResultValue),
                          .QuestActions = QuestActionsOf(race, CampaignModeType::Normal)};

    ++player.TotalPvPRaceFinished;
    CountInProfile(player, profile, &GetProfileResponseData::PvPFirstPlaceCount, race.RaceResultValue);
    if (report.Qualified) finished.Chests = CountRankedWin(player, seasonId);
    CountRankWinStreak(player, place == 1);
    // Score and streak go by the reported place, not by the one that counts for rewards. Without
    // rank data the score starts from 0.
    TakeRankScore(
        player, seasonId,
        RankScoreAfter(player.PvPRankData ? player.PvPRankData->RankScore : 0, place, AchievementPoints(race)));
    return finished;
}

}  // namespace data::Rules
