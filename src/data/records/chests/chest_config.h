#pragma once

#include "data/records/enums/economy_enums.h"
#include "data/records/record.h"

namespace data {

struct BattleChestConfig;
struct ChestReward;
struct GachaConfig;
struct ShowroomChestRewardQualityIds;

/// One kind of chest.
struct ChestItem {
    DESCRIBED(ChestItem);

    String Name{};  ///< A term.
    int Price{};    ///< In gold, for one chest.
    Shared<data::GachaConfig> GachaConfig{};
    String Description{};  ///< A term.
    String ChestId{};
    String Sprite{};
    int RequiredAttemptsForHighestQuality{};  ///< Openings after which its rarest quality is guaranteed.
    data::ChestType ChestType{};
    data::ChestPackType ChestPackType{};
    bool HasActiveBestValueTag{};
    List<Shared<ChestReward>> DefaultRewardItems{};  ///< When present, given in place of a draw.
    int RemainingFreeAdsCount{};                     ///< Openings for watched ads in each claim period.
    int SpecialRewardId{};
    int RequiredAttemptsForSpecialReward{};
    int MinAttemptsBeforeSpecialRewardChance{};
};

/// The chest catalogue, and the ids of each family of chests.
struct ChestConfig {
    DESCRIBED(ChestConfig);

    List<Shared<ChestItem>> ChestItems{};
    List<String> CarChestIds{};
    List<String> AccessoryChestIds{};
    List<String> FreeChestInShopIds{};  ///< Claimed on a timer or for ads.
    List<String> FreeChestOtherIds{};   ///< Given by quests, gifts and events.
    List<Shared<ShowroomChestRewardQualityIds>> ShowroomChestQualityCollection{};
    Shared<data::BattleChestConfig> BattleChestConfig{};
    List<String> BannerChestIds{};
};

/// A player's claims on one free chest.
struct ChestClaimInfo {
    DESCRIBED(ChestClaimInfo);

    int RemainingClaimCount{};  ///< The timer adds one.
    DateTime LastTimeClaim{};
    String ChestId{};
    int RemainingClaimAdsCount{};  ///< Openings for ads that are left in this period.
};

}  // namespace data
