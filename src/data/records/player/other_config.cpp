/*
 * Ties the general settings and the starting state of a new account to their wire numbers. The
 * settings hold the starting state as field 2, so both descriptions work together. The header only
 * declares the nested record types, and the includes here supply their definitions.
 */
#include "data/records/player/other_config.h"

#include "data/records/campaign/campaign_progress.h"
#include "data/records/cars/car_data.h"
#include "data/records/player/setting_config.h"
#include "data/records/rank/rank_config.h"
#include "data/records/shop/energy.h"
#include "data/records/values/identifi_data.h"
#include "data/records/values/price.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(OtherConfig, WIRE(1, PlayerStartName), WIRE(2, NewAccount), WIRE(3, MaxEnergy), WIRE(4, EnergyRecoverTime),
         WIRE(5, DefaultSetting), WIRE(6, PrivacyPolicyUrl), WIRE(7, TermsofServiceUrl), WIRE(8, LanguageSupport),
         WIRE(9, TimeDecreaseEnergy), WIRE(10, EndSeasonConfig), WIRE(11, LevelToUnlockChat),
         WIRE(12, AccessoryQualityToCombatItemLevel), WIRE(13, AccessoryQualityToStatAmount), WIRE(14, Price10Energy),
         WIRE(15, CombatPowerMultiplier), WIRE(16, QualityCPMultiplier));
// `Cash` is 3 and `Gold` 4 here, while `PlayerData` has `Gold` as 4 and `Cash` as 5, so the two
// lists cannot be swapped.
DESCRIBE(DataNewAccount, WIRE(1, Level), WIRE(2, Exp), WIRE(3, Cash), WIRE(4, Gold), WIRE(5, AvatarId),
         WIRE(6, BorderId), WIRE(7, OwnedAvatar), WIRE(8, OwnedBorder), WIRE(9, IdCarUsed), WIRE(10, OwnedCars),
         WIRE(11, ChangeNameTime), WIRE(12, DailyGiftRewardDay), WIRE(13, CampaignProcess), WIRE(14, EnergyData),
         WIRE(15, RegionId), WIRE(16, OwnedEmoteIDs), WIRE(17, EquippedEmoteIDs));

}  // namespace data
