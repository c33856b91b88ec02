/*
 * Gives wire numbers to a campaign map and the races in it. A RaceConfig holds its RaceLevels in
 * play order, and a level gathers the bots, pick-ups, rewards and mode rules of one race. These
 * records do not stay as loaded: selecting and setting up a race write to some fields of the
 * RaceLevel, so a later reader can find other values than the configuration gave.
 */
#include "data/records/race/race_level.h"

#include "data/records/chests/battle_chest.h"
#include "data/records/combat/effect_datas.h"
#include "data/records/race/car_enemy.h"
#include "data/records/race/entrance_requirement.h"
#include "data/records/race/mode_configs.h"
#include "data/records/race/nitro_item.h"
#include "data/records/values/reward_item.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(RaceConfig, WIRE(1, RaceLevels), WIRE(2, MapName), WIRE(3, MapItemBG), WIRE(4, LoadingMapBG), WIRE(5, Rewards),
         WIRE(6, Tips), WIRE(7, RaceRequirement));
// The order of CarIDRequires matters, since the first car's tier goes into the chapter's caption.
DESCRIBE(RaceRequirement, WIRE(1, IDPackIAP), WIRE(2, CarIDRequires), WIRE(3, CarPackID));
// Numbers 1 to 38 are taken, so a new field continues at 39, wherever it stands in the struct.
DESCRIBE(RaceLevel, WIRE(1, Scene), WIRE(2, Enemies).With(SkipsNulls), WIRE(3, ItemPos).With(SkipsNulls),
         WIRE(4, Barriers).With(SkipsNulls), WIRE(5, EffectItemData), WIRE(6, NitroPos).With(SkipsNulls),
         WIRE(7, ModePlay), WIRE(8, EnergyConsumed), WIRE(9, StarConfig).With(SkipsNulls),
         WIRE(10, RankScoreInGameConfig), WIRE(11, Rewards), WIRE(12, LoadingImages), WIRE(13, Layout), WIRE(14, Tips),
         WIRE(15, EntranceRequirement), WIRE(16, StartPos), WIRE(17, Laps), WIRE(18, FinishTimeRequired),
         WIRE(19, EliminationRoundConfig), WIRE(20, CheckPointLapConfig), WIRE(21, MatchBG), WIRE(22, RacePreView),
         WIRE(23, StarScoreMilestones), WIRE(24, IsShowImperativeAds), WIRE(25, IDChestReward),
         WIRE(26, RocketModeConfig), WIRE(27, BotSpawnItems).With(SkipsNulls), WIRE(28, BotSkillLevel),
         WIRE(29, BrainSetOverride), WIRE(30, DistanceSetOverride), WIRE(31, BattleChest), WIRE(32, FarClipPlane),
         WIRE(33, ChestReward), WIRE(34, NitroAds), WIRE(35, BotBehaviourProfileOverride),
         WIRE(36, EnemyStatsFromConfig), WIRE(37, BotItemRateProfile), WIRE(38, PlayerStartPositionSlot));
DESCRIBE(Barrier, WIRE(1, Id), WIRE(2, Position));
DESCRIBE(StarConfig, WIRE(1, Id), WIRE(2, StarX), WIRE(3, StarY));
DESCRIBE(BotSpawnItem, WIRE(1, ItemId), WIRE(2, Level));
DESCRIBE(RankScoreInGameConfig, WIRE(1, RacingModeItems));
// With 30 and 10, the third play of a race scores 30 and the fourth 10.
DESCRIBE(RacingModeItem, WIRE(1, ScoreFrame1), WIRE(2, ScoreFrame2));

}  // namespace data
