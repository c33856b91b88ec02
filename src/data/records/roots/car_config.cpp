/*
 * Assigns wire numbers to the members of the configuration root, which ties the design tables of
 * the whole game into one record. The class header merely forward-declares the nested records, so
 * the includes here bring in their definitions for the description to work with. A new table
 * therefore needs a change in several places: a forward declaration and a member in the header,
 * then an include and a numbered entry here.
 */
#include "data/records/roots/car_config.h"

#include "data/records/accessories/accessory.h"
#include "data/records/account/version.h"
#include "data/records/campaign/tutorial.h"
#include "data/records/cars/car.h"
#include "data/records/cars/car_random_config.h"
#include "data/records/cars/combat_power_config.h"
#include "data/records/chests/chest_config.h"
#include "data/records/combat/combat_info.h"
#include "data/records/combat/effect_datas.h"
#include "data/records/customisation/body_kit.h"
#include "data/records/customisation/decal.h"
#include "data/records/event/event_config.h"
#include "data/records/event/event_data.h"
#include "data/records/market/market_config.h"
#include "data/records/player/ab_config.h"
#include "data/records/player/notification_config.h"
#include "data/records/player/other_config.h"
#include "data/records/quest/collection.h"
#include "data/records/quest/daily_gift.h"
#include "data/records/quest/level_up.h"
#include "data/records/quest/quest_config.h"
#include "data/records/quest/reward_mapping.h"
#include "data/records/race/battle_config.h"
#include "data/records/race/handling.h"
#include "data/records/race/payload.h"
#include "data/records/rank/rank_config.h"
#include "data/records/rewards/reward_replacement.h"
#include "data/records/shop/ad_rewards.h"
#include "data/records/shop/car_pack.h"
#include "data/records/shop/shop_cash.h"
#include "data/records/showroom/showroom_config.h"
#include "data/records/social/emote.h"
#include "data/records/values/identifi_data.h"
#include "data/records/values/price.h"
#include "data/records/values/unlock_object.h"
#include "data/records/workshop/workshop.h"
#include "data/wire/describe_record.h"

namespace data {

// The numbers, not the member names, tell the tables apart on the wire, so an existing one must
// keep its number when a member is renamed or moved. Numbers 17 and 18 are skipped: AdMobConfig
// has 16 and MoneyConfig 19. The highest in use is 58, which leaves 59 as the next one for a new
// table. BattleConfig has number 1 although it is filled from a file of its own after decoding.
DESCRIBE(CarConfig, WIRE(1, BattleConfig), WIRE(2, Cars), WIRE(3, Avatars), WIRE(4, Borders), WIRE(5, Regions),
         WIRE(6, EffectData), WIRE(7, Others), WIRE(8, LevelUpRewards), WIRE(9, ShopCashLayout),
         WIRE(10, ChangeNickNamePrice), WIRE(11, DailyGiftConfig), WIRE(12, ChestConfig), WIRE(13, RankConfigs),
         WIRE(14, Accessories), WIRE(15, QuestConfigs), WIRE(16, AdMobConfig), WIRE(19, MoneyConfig),
         WIRE(20, EventConfig), WIRE(21, ConvertItemToOtherItems), WIRE(22, VersionConfig), WIRE(23, BodyKits),
         WIRE(24, CarBodySurfacePrices), WIRE(25, CarRimSurfacePrices), WIRE(26, RewardMapping),
         WIRE(27, CollisionData), WIRE(28, Decals), WIRE(29, WorkShopInfos), WIRE(30, Emotes), WIRE(31, ShowRoomConfig),
         WIRE(32, AccessoryRecipes), WIRE(33, NotificationConfig), WIRE(34, CombatSkillInfos),
         WIRE(35, CombatItemInfos), WIRE(36, ItemPassiveEffectInfos), WIRE(37, CarRandomConfig), WIRE(38, MarketConfig),
         WIRE(39, CarControlOptions), WIRE(40, CarPacks), WIRE(41, CombatPowerConfig), WIRE(42, AccessorySets),
         WIRE(43, AccessoryGuides), WIRE(44, CarGlassSurfacePrices), WIRE(45, GarageTutorial),
         WIRE(46, ShowEventConfig), WIRE(47, ABConfig), WIRE(48, ShowroomPackConfig), WIRE(49, ShowroomChestConfig),
         WIRE(50, WorkShopTutorial), WIRE(51, UnlockConfig), WIRE(52, DecalExtends), WIRE(53, RewardReplaceConfig),
         WIRE(54, CollectionConfig), WIRE(55, MoreCurrencyDailyByAds), WIRE(56, PayloadCapacityConfig),
         WIRE(57, ConfigInfo), WIRE(58, MainMenuTutorials));

}  // namespace data
