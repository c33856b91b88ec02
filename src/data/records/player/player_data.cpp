/*
 * Lays out the player's whole state for the wire by pairing each member with a number. Simple
 * values and lists of ids stand directly in the record, while energy, cars, accessories, ranks,
 * the workshop and chests are records of their own, reached through shared pointers. The header
 * only declares those types, which is why their headers are included here.
 */
#include "data/records/player/player_data.h"

#include "data/records/accessories/accessory_data.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/cars/car_data.h"
#include "data/records/chests/battle_chest.h"
#include "data/records/chests/chest_config.h"
#include "data/records/player/ab_config.h"
#include "data/records/rank/player_rank.h"
#include "data/records/shop/ad_rewards.h"
#include "data/records/shop/energy.h"
#include "data/records/values/unlock_object.h"
#include "data/records/workshop/workshop.h"
#include "data/wire/describe_record.h"

namespace data {

// The numbers run from 1 to 67 without 40 and 45. They do not group related members: the body and
// rim surfaces are 23 and 24 but the glass surfaces 47, and the chest attempts are 39 and 64. A
// member must therefore be looked up by its name, not guessed from its neighbours.
DESCRIBE(PlayerData, WIRE(1, NickName), WIRE(2, Level), WIRE(3, Exp), WIRE(4, Gold), WIRE(5, Cash), WIRE(6, EnergyData),
         WIRE(7, AvatarId), WIRE(8, OwnedAvatar), WIRE(9, BorderId), WIRE(10, OwnedBorder), WIRE(11, RegionID),
         WIRE(12, CampaignProcess), WIRE(13, LastTimeGetFreeGold), WIRE(14, FreeGoldHaveAds), WIRE(15, AccountId),
         WIRE(16, CarDatas), WIRE(17, AccessoryDatas), WIRE(18, ChangeNameTimes), WIRE(19, RaceDistance),
         WIRE(20, PlayerRank), WIRE(21, DataVersion), WIRE(22, BodyKitOwned), WIRE(23, BodySurfaceOwned),
         WIRE(24, RimSurfaceOwned), WIRE(25, DecalOwned), WIRE(26, DailyGiftRewardDay), WIRE(27, IsUpLevel),
         WIRE(28, TotalDayPlay), WIRE(29, WorkShop), WIRE(30, OwnedEmoteIDs), WIRE(31, EquipedEmoteIDs),
         WIRE(32, CarBlueprints), WIRE(33, HasCompletedTutorialOne), WIRE(34, HasCompletedTutorialSecone),
         WIRE(35, CarPackOwned), WIRE(36, AdUnlocks), WIRE(37, NumberMarketSlotBought), WIRE(38, TotalSecondPlayed),
         WIRE(39, OpenChestAttemptsById), WIRE(41, ShowRoomMoney), WIRE(42, CashScale), WIRE(43, ExpScale),
         WIRE(44, SkipAdsAmount), WIRE(46, AccessoryGuideOwned), WIRE(47, GlassSurfaceOwned),
         WIRE(48, TotalRaceFinished), WIRE(49, ChangeRegionTimes), WIRE(50, TutorialGarageCompletes),
         WIRE(51, ABConfig), WIRE(52, ChestClaimInfos), WIRE(53, TutorialWorkShopFuseCompleted),
         WIRE(54, BattleChestInfo), WIRE(55, TotalInGameSeconds), WIRE(56, MenuTutorialCompleted),
         WIRE(57, LoginDayHistory), WIRE(58, IsLoginInNewDay), WIRE(59, GoogleId), WIRE(60, GameCenterId),
         WIRE(61, UserType), WIRE(62, UnlockStatus), WIRE(63, RaceHistory),
         WIRE(64, OpenChestAttemptsForSpecialRewardById), WIRE(65, PvPRankData), WIRE(66, TotalPvPRaceFinished),
         WIRE(67, RankWinStreak));

}  // namespace data
