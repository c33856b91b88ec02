#pragma once

#include "data/records/enums/car_enums.h"
#include "data/records/record.h"
#include "data/records/values/price.h"
#include "data/records/values/vectors.h"

namespace data {

struct AccessoryData;

/// What an accessory adds to each stat.
struct AccessoryBaseIndex {
    DESCRIBED(AccessoryBaseIndex);

    float Speed{};
    float Acceleration{};
    float Durable{};
    float NitroTime{};
};

/// An accessory's stat ranges: x at a roll of 0, y at a roll of 1.
struct AccessoryBaseInfo {
    DESCRIBED(AccessoryBaseInfo);

    Vector2D Speed{};
    Vector2D Acceleration{};
    Vector2D Durable{};
    Vector2D NitroTime{};

    // Each draws uniformly from its range.
    double GetRandomSpeed() const;
    double GetRandomAcceleration() const;
    double GetRandomDurable() const;
    double GetRandomNitroTime() const;

    AccessoryBaseInfo operator/(float divisor) const;
};

/// A passive effect that an accessory can roll.
struct ItemEffectBase {
    DESCRIBED(ItemEffectBase);

    int Id{};              ///< Names an `ItemPassiveEffectInfo`.
    Vector2D BaseIndex{};  ///< The range of its strength.
};

/// The text of a passive effect.
struct ItemPassiveEffectInfo {
    DESCRIBED(ItemPassiveEffectInfo);

    int Id{};
    String DescriptionI2{};  ///< A term whose {0} takes the strength.
};

/// The design of a car part. An owned one is an `AccessoryData`.
struct Accessory {
    DESCRIBED(Accessory);

    int Id{};
    AccessoryType Type{};
    String Name{};
    Shared<data::AccessoryBaseInfo> AccessoryBaseInfo{};
    Shared<data::Price> Price{};  ///< Selling one pays the cash amount.
    String Model{};               ///< The key of the 3D part and its icon.
    data::Quality Quality{};
    int CarId{};  ///< The car model that it fits.
    String SoundClick{};
    int AccessoryUpgradeId{};  ///< What fusing it produces; below 1 when it cannot be fused.
    List<Shared<ItemEffectBase>> AdvantageEffectForItem{};  ///< An owned copy draws one of each list.
    List<Shared<ItemEffectBase>> DisadvantageEffectForItem{};
    int AccessorySetId{};

    /// The stats of an owned copy. A negative roll gives 0; a roll above 1 is not capped.
    Shared<AccessoryBaseIndex> GetAccessoryIndex(const Shared<AccessoryData>& accessoryData) const;
    /// What one of `numberCategoryPoint` equal steps through each range adds, times `mulIndex`.
    Shared<AccessoryBaseIndex> GetWSIndexAdd(int numberCategoryPoint, float mulIndex) const;
};

/// Accessories of one car that change its wheels when enough of them are fitted.
struct AccessorySet {
    DESCRIBED(AccessorySet);

    int Id{};
    int ActiveAmount{};      ///< How many must be fitted.
    int WheelTransformId{};  ///< Below 1 for none.
    int LowerTransformId{};
};

}  // namespace data
