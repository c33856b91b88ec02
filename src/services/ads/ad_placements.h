#pragma once

#include <cstdint>

#include "engine/core/described.h"
#include "services/layer.h"

// Where an ad is shown. The member's name is what gets reported.

namespace services {

enum class RewardedVideoType : std::uint8_t {
    FreeGoldShop,
    FreeChestShop,
    FreeEnergy,
    SkipQuest,
    x2Reward,
    FreeAvatar,
    FreeFrame,
    EndGame,
    FreeEmote,
    ad_free_accessory,
    ad_free_chest,
    ad_free_surface_paint,
    ad_free_car_pack,
    ad_free_decal,
    ad_free_surface_glass,
    ad_free_rim,
    ad_free_car_pack1,
    ad_free_car_pack2,
    ad_x3_levelup,
    NitroAds,
    ad_more_gold
};
DESCRIBED_ENUM(RewardedVideoType);

/// `EndGame` is a race's cut-scene, and `EndGameSetting` is leaving a race from its settings.
enum class InterstitialType : std::uint8_t { EndRound, EndGame, EndGameSetting = 10 };
DESCRIBED_ENUM(InterstitialType);

}  // namespace services
