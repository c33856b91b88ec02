/*
 * Lists the members of both placement enums by name, so a member added in the header needs an
 * entry here as well.
 */
#include "services/ads/ad_placements.h"

#include "engine/core/describe.h"

namespace services {

DESCRIBE_ENUM(RewardedVideoType, FreeGoldShop, FreeChestShop, FreeEnergy, SkipQuest, x2Reward, FreeAvatar, FreeFrame,
              EndGame, FreeEmote, ad_free_accessory, ad_free_chest, ad_free_surface_paint, ad_free_car_pack,
              ad_free_decal, ad_free_surface_glass, ad_free_rim, ad_free_car_pack1, ad_free_car_pack2, ad_x3_levelup,
              NitroAds, ad_more_gold);
DESCRIBE_ENUM(InterstitialType, EndRound, EndGame, EndGameSetting);

}  // namespace services
