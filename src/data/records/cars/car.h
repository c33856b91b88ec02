#pragma once

#include "data/records/cars/car_base_index.h"
#include "data/records/enums/car_enums.h"
#include "data/records/enums/combat_enums.h"
#include "data/records/record.h"
#include "data/records/values/price.h"
#include "data/records/values/reward_item.h"

namespace data {

struct AdaptiveAccelerationPreset;
struct CarRandomConfig;
struct PayloadMultiplier;

/// One upgrade level of a car model.
struct CarUpgradeInfo {
    DESCRIBED(CarUpgradeInfo);

    int Level{};
    int UpgradeCombatSkillLevel{};        ///< The level of the car's combat skill at this car level.
    Shared<CarBaseIndex> UpgradeIndex{};  ///< The whole bonus over the base stats, not the step.
    Shared<data::Price> Price{};          ///< Of the step from the level below.
};

/// An accessory slot and the car level that opens it.
struct SlotCarPart {
    DESCRIBED(SlotCarPart);

    AccessoryType Type{};
    int LevelUnlock{};
};

/// Skill ids by category and by level. The game does not read it.
struct CarSkillItem {
    DESCRIBED(CarSkillItem);

    Dictionary<SkillCategory, int> SkillByTypes{};
    Dictionary<int, int> SkillByLevels{};
};

/// The design of one car model. An owned car is a `CarData`.
struct Car {
    DESCRIBED(Car);

    int Id{};
    CarType Type{};
    int TierId{};
    String Name{};
    String Model{};  ///< The key of the 3D model; its icon is "I_" and this.
    String SubName{};
    String NameColor{};
    float AccelerationMultiplier{};  ///< Scales the acceleration that the menus show.
    float PercentSpeedOnNitro{};     ///< Scales the top speed while the nitro burns.
    float PercentAccelerationOnNitro{};
    int BodySurfaceIdDefault{};
    int RimSurfaceIdDefault{};
    int CombatSkillId{};
    int FragmentRequireAmount{};  ///< Blueprint fragments that unlock the car.
    String SoundEngine{};
    Shared<CarSkillItem> SkillItemIds{};
    Shared<CarBaseIndex> BaseCarIndex{};
    List<Shared<RewardItem>> ShowRoomMinuteBenefits{};
    List<Shared<CarUpgradeInfo>> CarUpgradeInfos{};
    List<Shared<SlotCarPart>> SlotCarParts{};
    Dictionary<Quality, Shared<BaseCarMaxIndex>> BaseCarMaxIndices{};  ///< By the owned car's quality.
    Dictionary<Quality, Shared<Price>> CarPrices{};                    ///< What selling the car pays.
    /// The stock part shown in an empty slot.
    Dictionary<AccessoryType, String> AccessoryDefaultModels{};
    Shared<data::CarRandomConfig> CarRandomConfig{};  ///< Decides the combat items of a new car.
    int GlassSurfaceDefaultId{};
    Shared<data::PayloadMultiplier> PayloadMultiplier{};
    float MaxSpeedOnNitro{};
    float AccelerationOnNitro{};
    Shared<AdaptiveAccelerationPreset> AdaptiveAcceleration{};
    float DamageScale{};  ///< Of damage and slow-down from hits; 0 counts as 1.
    CarCategory Category{};

    // A remote value of 0 means that there is no override.

    float GetPercentSpeedOnNitro(float remoteConfig) const;
    float GetPercentAccelerationOnNitro(float remoteConfig) const;
    /// A new record: the base stats, or their overrides, plus the level's bonus.
    Shared<CarBaseIndex> GetBaseIndexByLevel(int level, int remoteSpeed) const;
    Shared<CarBaseIndex> GetBaseIndexByLevelRemote(int level, int remoteSpeed, float remoteAcceleration,
                                                   float remoteDurable, float remoteNitro) const;
    Shared<CarBaseIndex> GetBaseIndexByLevelRemote(int level, const Shared<CarBaseIndex>& remoteConfig) const;

    /// Absent for a level that has no entry.
    Shared<CarUpgradeInfo> GetCarUpgradeInfo(int level) const;
    Shared<Price> GetPriceUpgradeToLevel(int fromLevel, int toLevel) const;
    Shared<Price> GetPriceUpgradeAll(int currentLevel) const;
    /// 0 for a slot that the car does not list: it is open from the start.
    int GetLevelUnlockSlot(AccessoryType type) const;
    int LevelMaxUpgrade() const;
};

/// A car condition for entering a race.
struct CarRequirement {
    DESCRIBED(CarRequirement);

    List<int> Id{};           ///< The car models that satisfy it.
    data::CarType CarType{};  ///< The type that satisfies it; `All` when it goes by id.
};

}  // namespace data
