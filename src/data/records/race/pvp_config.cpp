/*
 * Gives wire numbers to the PvP maps, their races and the ranked match settings.
 */
#include "data/records/race/pvp_config.h"

#include "data/records/values/reward_item.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(MapPvPConfig, WIRE(1, MapPvPInfos), WIRE(2, Tips), WIRE(3, LoadingImages));
DESCRIBE(MapPvPInfo, WIRE(1, MapID), WIRE(2, MapName), WIRE(3, MapItemBG), WIRE(4, RacePvPInfos),
         WIRE(5, RaceRandomBG));
// Layouts is picked from by index, so reordering it changes what an index loads.
DESCRIBE(RacePvPInfo, WIRE(1, RaceID), WIRE(2, SceneName), WIRE(3, MatchBG), WIRE(4, Layouts), WIRE(5, RacePreView),
         WIRE(6, MatchesToUnlock));
DESCRIBE(RankModeInfo, WIRE(1, Mode), WIRE(2, VehicleLimit), WIRE(3, NumberOfLaps), WIRE(4, TimeToFindPlayer),
         WIRE(5, TimeToAddBot));
// If only place 1 has a multiplier, say 2, second place still counts 1.
DESCRIBE(PvPMatchRewardConfig, WIRE(1, RewardItems), WIRE(2, RewardMultiplierByRank));

}  // namespace data
