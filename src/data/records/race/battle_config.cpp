/*
 * Describes the root of the racing design data, which splits into one half for races against bots
 * and one for races between players. The headers declare most of the nested records only by name,
 * so their full definitions are included here.
 */
#include "data/records/race/battle_config.h"

#include "data/records/campaign/campaign_config.h"
#include "data/records/campaign/tutorial.h"
#include "data/records/lobby/lobby_room_setting.h"
#include "data/records/race/achievement.h"
#include "data/records/race/car_enemy.h"
#include "data/records/race/handling.h"
#include "data/records/race/pvp_config.h"
#include "data/records/rank/rank_config.h"
#include "data/records/values/reward_item.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(BattleConfig, WIRE(1, PVEConfig), WIRE(2, PvPConfig), WIRE(3, Version));
// CampaignConfig and NonLinearCampaignConfig have the same type, so exchanging numbers 1 and 7
// would still decode but give each campaign the other's maps.
DESCRIBE(PVEConfig, WIRE(1, CampaignConfig), WIRE(2, ActionOnGameConfig), WIRE(3, BonusCoefficient),
         WIRE(4, CarEnemyInfos), WIRE(5, AchievementConfigs), WIRE(6, TutorialConfigs),
         WIRE(7, NonLinearCampaignConfig), WIRE(8, RevConfig));
DESCRIBE(PvPConfig, WIRE(1, RankModeInfos), WIRE(2, LobbyRoomSetting), WIRE(3, MapPvPConfig), WIRE(4, CarEnemyPvPs),
         WIRE(5, RankTypeConverters), WIRE(6, MultiPlayVersion), WIRE(7, RankBonusPoints),
         WIRE(8, PvPEndGameChestReward), WIRE(9, BotNames), WIRE(10, RankingSeasonConfigs),
         WIRE(11, PvPMatchRewardConfig), WIRE(12, MatchesToUnlockCustomMode));
// RaceResultCoefficient starts at first place: with three entries, third place reads index 2, and
// fourth finds none and counts 1.
DESCRIBE(BonusCoefficient, WIRE(1, Rank1), WIRE(2, Rank2), WIRE(3, Rank3), WIRE(4, BelowRank3), WIRE(5, ReplayWin),
         WIRE(6, ReplayLose), WIRE(7, Increase1Star), WIRE(8, Increase2Star), WIRE(9, Increase3Star),
         WIRE(10, AdsBonus), WIRE(11, CashPerExcessPoint), WIRE(12, DifficultCoefficient),
         WIRE(13, RaceResultCoefficient));

}  // namespace data
