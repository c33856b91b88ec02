/*
 * Gives the car design records their wire numbers and answers questions about one design: its
 * stats at a level, the cost of upgrades and the level that opens a slot. The stat getters lay
 * remote overrides over the configured values, then add the bonus of the matching
 * `CarUpgradeInfos` entry. The methods read the design and leave it unchanged. Stats and price
 * totals come back as new records, while `GetCarUpgradeInfo` hands out the entry itself.
 */
#include "data/records/cars/car.h"

#include <algorithm>
#include <limits>

#include "data/records/cars/car_random_config.h"
#include "data/records/cars/car_tuning.h"
#include "data/wire/describe_record.h"
#include "engine/math/scalar.h"

namespace data {

DESCRIBE(CarUpgradeInfo, WIRE(1, Level), WIRE(2, UpgradeCombatSkillLevel), WIRE(3, UpgradeIndex), WIRE(4, Price));
DESCRIBE(SlotCarPart, WIRE(1, Type), WIRE(2, LevelUnlock));
DESCRIBE(CarSkillItem, WIRE(1, SkillByTypes), WIRE(2, SkillByLevels));
DESCRIBE(Car, WIRE(1, Id), WIRE(2, Type), WIRE(3, TierId), WIRE(4, Name), WIRE(5, Model), WIRE(6, SubName),
         WIRE(7, NameColor), WIRE(8, AccelerationMultiplier), WIRE(9, PercentSpeedOnNitro),
         WIRE(10, PercentAccelerationOnNitro), WIRE(11, BodySurfaceIdDefault), WIRE(12, RimSurfaceIdDefault),
         WIRE(13, CombatSkillId), WIRE(14, FragmentRequireAmount), WIRE(15, SoundEngine), WIRE(16, SkillItemIds),
         WIRE(17, BaseCarIndex), WIRE(18, ShowRoomMinuteBenefits), WIRE(19, CarUpgradeInfos), WIRE(20, SlotCarParts),
         WIRE(21, BaseCarMaxIndices), WIRE(22, CarPrices), WIRE(23, AccessoryDefaultModels), WIRE(24, CarRandomConfig),
         WIRE(25, GlassSurfaceDefaultId), WIRE(26, PayloadMultiplier), WIRE(27, MaxSpeedOnNitro),
         WIRE(28, AccelerationOnNitro), WIRE(29, AdaptiveAcceleration), WIRE(30, DamageScale), WIRE(31, Category));
DESCRIBE(CarRequirement, WIRE(1, Id), WIRE(2, CarType));

namespace {

// Compares with exactly 0, so a negative or tiny remote value still wins: (0, 1.2) gives 1.2 and
// (-1, 1.2) gives -1. An override therefore cannot set a stat to 0.
float OverrideOr(float remote, float configured) {
    return remote != 0 ? remote : configured;
}

}  // namespace

float Car::GetPercentSpeedOnNitro(float remoteConfig) const {
    return OverrideOr(remoteConfig, PercentSpeedOnNitro);
}

float Car::GetPercentAccelerationOnNitro(float remoteConfig) const {
    return OverrideOr(remoteConfig, PercentAccelerationOnNitro);
}

// Overrides the speed alone: the three zeros let the other stats fall through to the design.
Shared<CarBaseIndex> Car::GetBaseIndexByLevel(int level, int remoteSpeed) const {
    return GetBaseIndexByLevelRemote(level, remoteSpeed, 0, 0, 0);
}

// Durable comes before nitro in the parameters but after it in `CarBaseIndex`. Both are floats, so
// a swapped call would still compile.
Shared<CarBaseIndex> Car::GetBaseIndexByLevelRemote(int level, int remoteSpeed, float remoteAcceleration,
                                                    float remoteDurable, float remoteNitro) const {
    // The design must have its `BaseCarIndex` even when all four stats are overridden, because it
    // is dereferenced first.
    const auto& design = *BaseCarIndex;
    const CarBaseIndex base{
        .Speed = OverrideOr(static_cast<float>(remoteSpeed), design.Speed),
        .Acceleration = OverrideOr(remoteAcceleration, design.Acceleration),
        .Nitro = OverrideOr(remoteNitro, design.Nitro),
        .Durable = OverrideOr(remoteDurable, design.Durable),
    };
    const auto upgrade = GetCarUpgradeInfo(level);
    // An override replaces the base and not the bonus: a configured speed of 200, a remote speed
    // of 220 and a bonus of 30 give 250. A level with no entry, or an entry with no
    // `UpgradeIndex`, yields the base alone.
    return New<CarBaseIndex>(upgrade && upgrade->UpgradeIndex ? base + *upgrade->UpgradeIndex : base);
}

Shared<CarBaseIndex> Car::GetBaseIndexByLevelRemote(int level, const Shared<CarBaseIndex>& remoteConfig) const {
    // The speed parameter is an int, so the fraction is dropped: 210.9 arrives as 210, and 0.5 as
    // 0, which then counts as no override.
    return GetBaseIndexByLevelRemote(level, Math::TruncateToInt(remoteConfig->Speed), remoteConfig->Acceleration,
                                     remoteConfig->Durable, remoteConfig->Nitro);
}

Shared<CarUpgradeInfo> Car::GetCarUpgradeInfo(int level) const {
    return CarUpgradeInfos.Find([&](const auto& upgrade) { return upgrade->Level == level; });
}

Shared<Price> Car::GetPriceUpgradeToLevel(int fromLevel, int toLevel) const {
    auto total = New<Price>();
    for (const auto& upgrade : CarUpgradeInfos) {
        // The start level is excluded and the target included, since each price pays for the step
        // up to its own level. Going from 3 to 5 adds the entries for 4 and 5. Equal or reversed
        // levels match nothing and leave the new `Price` as it was built.
        if (upgrade->Level > fromLevel && upgrade->Level <= toLevel) total = total + upgrade->Price;
    }
    return total;
}

Shared<Price> Car::GetPriceUpgradeAll(int currentLevel) const {
    // The largest int serves as an open upper bound, so the top level need not be looked up first.
    return GetPriceUpgradeToLevel(currentLevel, std::numeric_limits<int>::max());
}

int Car::GetLevelUnlockSlot(AccessoryType type) const {
    const auto slot = SlotCarParts.Find([&](const auto& part) { return part->Type == type; });
    return slot ? slot->LevelUnlock : 0;
}

int Car::LevelMaxUpgrade() const {
    // Starting at 0 gives a design without upgrades a maximum of 0. The whole list is scanned, so
    // its entries need no order.
    int highest = 0;
    for (const auto& upgrade : CarUpgradeInfos) highest = std::max(highest, upgrade->Level);
    return highest;
}

}  // namespace data
