#pragma once

#include "data/records/enums/progression_enums.h"
#include "data/records/player/player_data.h"
#include "data/records/race/race_result.h"
#include "data/records/values/reward_item.h"

namespace data {
struct RaceLevel;
}

/// What a campaign race pays. The results screen shows it and the server grants it, so both work it out here.
namespace data::Rules {

/// What the pay of a race depends on.
struct RaceOutcome {
    int MapIndex = 0;
    int LevelIndex = 0;  ///< In the non-linear campaign, the difficulty.
    CampaignModeType Mode = CampaignModeType::Normal;
    int Place = 1;
    int Score = 0;
    int Laps = 0;
    bool IsQualified = false;
    bool WasWonBefore = false;
};

/// In a stage of the normal campaign; 0 for none.
int BestPlaceSoFar(const PlayerData& player, int mapIndex, int levelIndex);
/// How many places win. Only an elimination needs the race.
int WinningPlaces(ModePlay mode, const Shared<RaceLevel>& race);
int RocketHitsToWin(const Shared<RaceLevel>& race);
/// What a race counts as, for its report, its pay, its honours and the next stage. A race that is won counts as one of
/// the first three places, and one that is lost does not, wherever the car came in.
int PlaceThatCounts(int finishPosition, bool isWon);
/// Whether a stage with that `PlaceThatCounts` has been won, also when it had another mode then; 0 is for none.
bool IsWinningPlace(int place);

/// Ask before the race is recorded in the player's campaign.
RaceOutcome OutcomeOf(const PlayerData& player, const UpdateRaceResultRequest& report);

/// The final quantity of one configured reward line.
int RaceRewardQuantity(const PlayerData& player, const RaceOutcome& outcome, const RewardItem& line);

/// The cash for points above the last star, which may be 0. Absent when the race earns no such bonus.
Shared<RewardItem> ExcessScoreBonus(const PlayerData& player, const RaceOutcome& outcome);

/// New lines with a quantity above 0, the bonus last. A chest is not among them: it is opened by a call of its own.
List<Shared<RewardItem>> RaceRewards(const PlayerData& player, const RaceOutcome& outcome);

/// What the ad after a race adds to its rewards.
List<Shared<RewardItem>> RaceAdBonus(const List<Shared<RewardItem>>& raceRewards);

}  // namespace data::Rules
