#pragma once

#include "data/records/campaign/campaign_progress.h"
#include "menu/layer.h"
#include "services/events/menu_enums.h"
#include "services/race/campaign_stage.h"

/// What the campaign's screens make of the player's progress. A stage has a record once it has been raced, and is
/// passed by a place on the podium.
namespace menu::CampaignHelper {

int CountPassed(int mapIndex);

// A stage, or a difficulty.

/// Absent before the first race there.
Shared<MatchProcessData> FindProgress(const CampaignStage& stage);
MatchState GetMatchState(const CampaignStage& stage);
/// The power that a car needs for it; 0 when it asks for none. A difficulty asks for more with every few races there,
/// up to a limit that takes all of it back.
int GetPowerRequire(const CampaignStage& stage);
/// The normal stages of its map that have to be passed before a difficulty opens; 0 for a normal stage.
int MatchUnlockAmount(const CampaignStage& stage);

/// The state of a normal stage, from the records of its map's stages.
MatchState GetNodeMatchState(const List<Shared<MatchProcessData>>& matches, int matchIndex);

// A map.

/// The stage that the race before this menu has passed for the first time, if that was on this map; or else -1.
int JustPassedOn(int mapIndex);
/// The normal stage that the map's page turns to.
int GetNormalCampaignMatchIndexFollowing(int mapIndex);
/// The hardest one that is open, up to the one that the player has raced there last.
int DifficultyFollowing(int mapIndex);
/// Whether every stage has been raced, passed or not.
bool IsCheckingUnlockAllNormalCampaigns(int mapIndex);
/// The normal stages to pass before the map's difficulties open; -1 for a map without them.
int MatchesToUnlockNonLinear(int mapIndex);

/// Whether the campaign has come to where the game asks for a rating.
bool CheckingCanShowRating(const List<Shared<MapProcessData>>& maps);

}  // namespace menu::CampaignHelper
