#pragma once

#include "data/records/enums/progression_enums.h"
#include "data/records/player/player_data.h"
#include "data/records/race/race_result.h"

/// How far a race report can be believed. How the race went is the device's word.
namespace data::Rules {

/// Whether the player's campaign has got as far as that race. It may lie two stages beyond the next one, since the
/// reports of an offline player can arrive out of order.
bool IsWithinReach(const PlayerData& player, CampaignModeType mode, int map, int level);

/// Not even the fastest car is at the finish of an online race sooner.
constexpr float ShortestOnlineRaceSeconds = 20;

/// Of one kind in one race.
constexpr float MostAchievementUnits = 100'000;
/// A very good race has some three hundred.
constexpr int MostAchievementPoints = 2000;

/// How far a car of that top speed, in m/s, can have come at most so long after its start, in metres from the gate. It
/// has nitro all the way, and may have blinked. A very good race comes to seven eighths of it.
float FurthestPossible(float topSpeed, double seconds);

/// Whether any race can have gone like that.
bool IsPossibleRace(const RaceInfo& race);
/// Whether a campaign race can have had this result.
bool IsPossibleResult(const UpdateRaceResultRequest& report);

/// The chests that the win of a race can bring, by id. Which of them it is depends on a remote setting.
List<String> ChestsForWinning(CampaignModeType mode, int map, int level);

/// Whether the next races of the normal campaign include one that brings that chest.
bool CanWinChestNext(const PlayerData& player, const String& chestId);

}  // namespace data::Rules
