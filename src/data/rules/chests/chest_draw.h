#pragma once

#include <string>

#include "data/records/chests/chest_reward.h"
#include "data/records/chests/gacha_config.h"
#include "data/records/player/player_data.h"

namespace data::Rules {

/// Draws the rewards of one kind of chest for one player, with the global generator. A table that lacks the player's
/// map or a drawn car throws, and so does one that is empty.
class ChestDraw {
public:
    /// Throws when the player has no equipped car. The instance ids of what is won begin with `deviceId`.
    ChestDraw(const PlayerData& player, String chestId, std::string deviceId);

    // Both are absent for a chest without draw tables.

    Shared<ChestReward> GenerateRandomRewardAsync();
    /// Has the rarest quality of a car, banner or accessory chest, and is empty for any other.
    Shared<ChestReward> GenerateHighestQualityRewardAsync();

    /// The banner's own car, in the chest's rarest quality.
    Shared<ChestReward> GenerateSpecialReward(int carId);
    /// Whether luck can bring that car from now on.
    void SetSpecialRewardPossible(bool isPossible) { _isSpecialRewardPossible = isPossible; }

private:
    GachaRandomType DrawBetween(std::initializer_list<GachaRandomType> kinds) const;

    // A fixed quality of `None` is drawn too.
    Shared<CarData> GenerateCarReward(Quality fixedQuality, int fixedCarId = 0);
    List<Shared<AccessoryData>> GenerateAccessoryRewards(Quality fixedQuality) const;

    void AddCombatItemsToCar(CarData& car) const;
    void GenerateAccessoryOrBlueprintReward(ChestReward& reward) const;
    Shared<CarBlueprint> GenerateBlueprintReward() const;
    Shared<AccessoryData> GenerateAccessory(Quality quality) const;
    int GetOwnedCarId() const;
    int GetUnownedCarId() const;

    String _chestId;
    std::string _deviceId;
    Shared<GachaConfig> _gachaConfig;
    int _mapProcessing;      ///< The player's latest campaign map.
    List<int> _carOwnedIds;  ///< Design ids, with those won in this draw.
    int _carOwnedIdEquipped;
    bool _isSpecialRewardPossible = true;
};

/// Whether the chest's guarantee is a car: those of the shop's banner are car chests too.
bool GivesWholeCars(const String& chestId);

}  // namespace data::Rules
