/*
 * Describes the chest catalogue, its chests and a player's claims for the wire. `ChestConfig`
 * holds the full chests in `ChestItems`, while the car, accessory, free and banner lists carry
 * only string ids.
 */
#include "data/records/chests/chest_config.h"

#include "data/records/chests/battle_chest.h"
#include "data/records/chests/chest_reward.h"
#include "data/records/chests/gacha_config.h"
#include "data/records/showroom/showroom_config.h"
#include "data/wire/describe_record.h"

namespace data {

// The guaranteed quality and the special reward have separate attempt limits, numbers 7 and 14,
// and the special reward also has a minimum, number 15.
DESCRIBE(ChestItem, WIRE(1, Name), WIRE(2, Price), WIRE(3, GachaConfig), WIRE(4, Description), WIRE(5, ChestId),
         WIRE(6, Sprite), WIRE(7, RequiredAttemptsForHighestQuality), WIRE(8, ChestType), WIRE(9, ChestPackType),
         WIRE(10, HasActiveBestValueTag), WIRE(11, DefaultRewardItems), WIRE(12, RemainingFreeAdsCount),
         WIRE(13, SpecialRewardId), WIRE(14, RequiredAttemptsForSpecialReward),
         WIRE(15, MinAttemptsBeforeSpecialRewardChance));
DESCRIBE(ChestConfig, WIRE(1, ChestItems), WIRE(2, CarChestIds), WIRE(3, AccessoryChestIds),
         WIRE(4, FreeChestInShopIds), WIRE(5, FreeChestOtherIds), WIRE(6, ShowroomChestQualityCollection),
         WIRE(7, BattleChestConfig), WIRE(8, BannerChestIds));
// Timer claims and ad openings are counted apart, as numbers 1 and 4.
DESCRIBE(ChestClaimInfo, WIRE(1, RemainingClaimCount), WIRE(2, LastTimeClaim), WIRE(3, ChestId),
         WIRE(4, RemainingClaimAdsCount));

}  // namespace data
