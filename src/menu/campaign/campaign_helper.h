#pragma once

#include "data/records/campaign/campaign_progress.h"
#include "data/records/race/race_level.h"
#include "menu/layer.h"
#include "services/events/menu_enums.h"

/// What the campaign's screens make of the player's progress. A stage has a record once it has been raced, and is
/// passed by a place on the podium.
namespace menu {

struct MapItemData;

namespace CampaignHelper {

/// A best place of 0 counts, as in progress from before places were kept.
inline bool IsPassed(const Shared<MatchProcessData>& match) {
    return match->RaceResultValue <= PodiumPlaces;
}
/// Whether a race has turned the first of these best places into the second, and with it passed the stage.
inline bool IsFirstPass(int placeBefore, int placeNow) {
    return (placeBefore == 0 || placeBefore > PodiumPlaces) && placeNow >= 1 && placeNow <= PodiumPlaces;
}
int CountPassed(const Shared<MapProcessData>& map);

/// The state of a stage, from the records of its map's stages.
MatchState GetNodeMatchState(const List<Shared<MatchProcessData>>& matches, int matchIndex);
/// The stage that the map's page turns to.
int GetNormalCampaignMatchIndexFollowing(const MapItemData& map);
/// Whether every stage has been raced, passed or not.
bool IsCheckingUnlockAllNormalCampaigns(int mapIndex);
/// Whether the campaign has come to where the game asks for a rating.
bool CheckingCanShowRating(const List<Shared<MapProcessData>>& maps);
/// The normal stages to pass before the map's difficulties open; -1 for a map without them.
int MatchesToUnlockNonLinear(const Shared<RaceConfig>& nonLinear);

}  // namespace CampaignHelper
}  // namespace menu
