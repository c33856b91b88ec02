#pragma once

#include <cstdint>

#include "engine/core/described.h"

namespace data {

/// The slot of a car that an accessory fills.
enum class AccessoryType : std::int32_t {
    None = 0,
    FrontBumper = 1000,
    RearBumper = 2000,
    Fender = 3000,
    Spoiler = 4000,
    Rim = 5000,
    Engine = 6000,
    Hood = 7000,
    Skirt = 8000,
};
DESCRIBED_ENUM(AccessoryType);

/// The body class by which the configuration groups cars. `All` is only for filters.
enum class CarType : std::int32_t { All = -1, Other = 0, Sport = 1000, Pickup = 2000, HyperCar = 3000, Special = 4000 };
DESCRIBED_ENUM(CarType);

/// The class that garage, blueprint and gallery filters use. `All` is only for filters.
enum class CarCategory : std::int32_t { All = -1, Other = 0, ClassC = 1, ClassB = 2, ClassA = 3, Special = 4 };
DESCRIBED_ENUM(CarCategory);

/// Whether an owned car is the equipped one.
enum class CarState : std::uint8_t { None = 0, Equipped = 1 };
DESCRIBED_ENUM(CarState);

/// Marks an owned car that came with a subscription.
enum class CarSpecialAttributes : std::int32_t { None = 0, Subscription = 1 };
DESCRIBED_ENUM(CarSpecialAttributes);

/// The four stats of a car, and of an accessory's contribution.
enum class StatType : std::int32_t { Speed = 0, Acceleration = 1, Durability = 2, Nitro = 3 };
DESCRIBED_ENUM(StatType);

/// The tier of a car, accessory or reward, from lowest to highest.
enum class Quality : std::int32_t { None = 0, Common = 1, Rare = 2, Epic = 3, Legendary = 4 };
DESCRIBED_ENUM(Quality);

/// The zones of the rev gauge at the start of a race.
enum class CarRevType : std::int32_t { Yellow = 0, Green = 1, Red = 2 };
DESCRIBED_ENUM(CarRevType);

/// Whether an item is real or only a placeholder for display.
enum class ItemCategoryType : std::int32_t { ItemReal = 0, ItemFake = 1 };
DESCRIBED_ENUM(ItemCategoryType);

/// Where car fragments can be obtained.
enum class FragmentRetriveType : std::int32_t { Store = 0, Craft = 1, Rank = 2, Race = 3 };
DESCRIBED_ENUM(FragmentRetriveType);

}  // namespace data
