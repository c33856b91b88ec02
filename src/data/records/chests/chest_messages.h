#pragma once

#include "data/records/enums/economy_enums.h"
#include "data/records/record.h"

namespace data {

struct ChestItem;
struct ChestReward;

/// The shop's chests by family.
struct GetChestResponseData {
    DESCRIBED(GetChestResponseData);

    List<Shared<ChestItem>> CarChestItems{};
    List<Shared<ChestItem>> AccessoryChestItems{};
    List<Shared<ChestItem>> FreeChestInShopItems{};
    List<Shared<ChestItem>> FreeChestOtherItems{};
};

struct OpenChestRequestData {
    DESCRIBED(OpenChestRequestData);

    data::ChestType ChestType{};
    int ChestAmount{};
    String ChestId{};
    bool IsOffline{};
    /// What was drawn offline, so that the server grants the same.
    List<Shared<ChestReward>> ChestRewards{};
    DateTime OpenedAt{};  ///< When it was opened, if that was offline.
};

struct OpenMultipleChestRequestData {
    DESCRIBED(OpenMultipleChestRequestData);

    Dictionary<String, int> ChestDatas{};  ///< How many of each chest id.
    bool IsExpected{};  ///< The device does not know whether they were won. Only the server can tell.
};

struct OpenChestResponseData {
    DESCRIBED(OpenChestResponseData);

    List<Shared<data::ChestReward>> ChestReward{};  ///< One for each chest opened.
    int OpenChestAttemptsById{};                    ///< The chest's new count towards its guaranteed quality.
    int OpenChestFinalPrice{};
    int OpenChestAttemptsForSpecialRewardById{};
};

}  // namespace data
