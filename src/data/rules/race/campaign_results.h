#pragma once

#include "data/records/player/player_data.h"
#include "data/records/race/race_result.h"

/// What a reported race does to the campaign.
namespace data::Rules {

int GetAchivementPoint(const AchivementResult& result);
/// The points of the race's achievements, each rounded by itself.
int AchievementPoints(const RaceInfo& race);

/// None for a race that did not qualify.
int StarsOf(const UpdateRaceResultRequest& report);

/// Keeps the best results, and adds the distance and the points of the campaign rank. A map or match beyond the
/// progress is appended to it. True when the race counts as the first pass of a stage of the normal campaign.
bool RecordCampaignRace(PlayerData& player, const RaceInfo& race, int campaignModePlay, int stars, bool isQualified);

}  // namespace data::Rules
