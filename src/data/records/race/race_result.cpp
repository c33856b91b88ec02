/*
 * Assigns wire numbers to the members of the records that report a campaign or PvP race and ask
 * how often one was run. Both reports nest the same RaceInfo, so renumbering it affects both.
 */
#include "data/records/race/race_result.h"

#include "data/records/combat/combat_info.h"
#include "data/records/race/achievement.h"
#include "data/wire/describe_record.h"

namespace data {

// Number 3 is skipped; closing the gap would shift the number of every later member.
DESCRIBE(RaceInfo, WIRE(1, MapIndex), WIRE(2, LevelIndex), WIRE(4, RaceResultValue), WIRE(5, RaceTime),
         WIRE(6, RaceDistance), WIRE(7, ItemsUsedInGame), WIRE(8, HasX2Reward), WIRE(9, DriftValue),
         WIRE(10, KnockDownEnemyWithItem), WIRE(11, CarCrashCount), WIRE(12, KnockDownNonStopCount),
         WIRE(13, QuickNitroCount), WIRE(14, CrashEnemyToBarrier), WIRE(15, PerfectRefSuccess),
         WIRE(16, AchivementResults), WIRE(17, HasWonLevel), WIRE(18, NumberOfLaps), WIRE(19, HasWatchedNitroAd));
DESCRIBE(UpdateRaceResultRequest, WIRE(1, RaceInfo), WIRE(2, DifficultyType), WIRE(3, AttackItems),
         WIRE(4, DefenseItems), WIRE(5, CarCrashAttacks), WIRE(6, CampaignModePlay), WIRE(7, Code), WIRE(8, Qualified));
DESCRIBE(UpdateRaceResultResponse, WIRE(1, IsLevelUp));
// RaceInfo is 2 and Qualified is 1 here, against 1 and 8 in the campaign request, so the layouts
// are not interchangeable.
DESCRIBE(UpdateRaceResultRequestPvP, WIRE(1, Qualified), WIRE(2, RaceInfo), WIRE(3, FinishPosition));
DESCRIBE(UpdateRaceResultResponePvP);
DESCRIBE(GetRaceResultRequest, WIRE(1, MapIndex), WIRE(2, LevelIndex));
DESCRIBE(GetRaceResultResponse, WIRE(1, TotalNumberOfRace));

}  // namespace data
