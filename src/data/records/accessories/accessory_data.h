#pragma once

#include "data/records/enums/car_enums.h"
#include "data/records/record.h"

namespace data {

struct AccessoryCollectedData;

/// A passive effect of an owned accessory.
struct ItemPassiveEffectData {
    DESCRIBED(ItemPassiveEffectData);

    int id{};       ///< Of an `ItemEffectBase` of the accessory's design.
    float value{};  ///< The roll, 0..1.

    Shared<ItemPassiveEffectData> Clone() const { return New<ItemPassiveEffectData>(*this); }
};

/// An accessory that a player owns. Each stat is a roll in 0..1, or -1 when it lacks that stat.
struct AccessoryData {
    DESCRIBED(AccessoryData);

    String instanceId{};  ///< Names this very accessory in every operation.
    int itemId{};         ///< Of its design, an `Accessory`.
    int level{};
    float speed{};
    float acceleration{};
    float durable{};
    float nitro{};
    bool isLocked{};
    String carDataEquipId{};  ///< The instance id of the car that wears it; empty when none does.
    int carDefaultId{};       ///< The car model that it fits.
    int bodyKitId{};
    bool isNew{};  ///< Until the player has seen it.
    List<Shared<ItemPassiveEffectData>> advantageEffectForItem{};
    List<Shared<ItemPassiveEffectData>> disadvantageEffectForItem{};
    int combatItemId{};  ///< The combat item that it strengthens.
    AccessoryType Type{};
    data::Quality Quality{};

    /// A deep copy.
    Shared<AccessoryData> Clone() const;
    /// Whether `other` is the collection entry of this accessory's design.
    bool Equals(const Shared<AccessoryCollectedData>& other) const;
    /// -1 when this one is better in at least one stat, else 1. This is no ordering: never sort by it.
    int CompareTo(const Shared<AccessoryData>& other) const;
};

}  // namespace data
