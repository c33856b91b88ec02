#pragma once

#include <cstdint>

#include "engine/core/described.h"

namespace data {

/// What a `RewardItem` gives.
enum class RewardType : std::int32_t {
    None = 0,
    Currency = 1,
    Exp = 2,
    Scale = 3,
    Energy = 4,
    Level = 5,
    Chest = 6,
    Car = 7,
    Accessory = 8,
    Frame = 9,
    SkipAds = 11,
    Decal = 13,
    Blueprint = 14,
    BodySurface = 15,
    GlassSurface = 16,
    RimSurface = 17,
};
DESCRIBED_ENUM(RewardType);

/// The currencies of the game.
enum class CurrencyId : std::uint8_t { Gold = 1, Cash = 2, Money = 3, ShowroomMoney = 4 };
DESCRIBED_ENUM(CurrencyId);

/// How a purchase is paid. `Purchase` is a button that offers an item for its cash or gold price.
enum class PriceType : std::int32_t { Cash = 1, Gold = 2, Ads = 3, Purchase = 4 };
DESCRIBED_ENUM(PriceType);

/// What a chest draw produces.
enum class GachaRandomType : std::int32_t {
    AccessoryBlueprint = 0,
    AccessoryBlueprintCar = 1,
    Accessory = 2,
    Blueprint = 3,
    OwnedCar = 4,
    UnownedCar = 5,
    EquippedCar = 6,
    UnequippedCar = 7,
    Car = 8,
};
DESCRIBED_ENUM(GachaRandomType);

/// The tier of a chest.
enum class ChestType : std::int32_t { Silver = 1, Gold = 2, Platinum = 3 };
DESCRIBED_ENUM(ChestType);

/// The family of a chest offer.
enum class ChestPackType : std::int32_t { Free = 1, Car = 2, Accessory = 3 };
DESCRIBED_ENUM(ChestPackType);

/// The state of a battle-chest slot.
enum class BattleChestState : std::int32_t { Available = 1, InProgress = 2, ReadyToUnlock = 3, Locked = 4, None = 5 };
DESCRIBED_ENUM(BattleChestState);

/// The tabs of the shop.
enum class ShopCashTabType : std::int32_t { PACK = 1, GOLD = 2, CASH = 3, LEVEL_UP = 4, CHEST = 5, NONE = 0 };
DESCRIBED_ENUM(ShopCashTabType);

/// What a market listing sells.
enum class MarketItemType : std::int32_t { Car = 0, Accessory = 1 };
DESCRIBED_ENUM(MarketItemType);

/// The kind of an entry in the market's live history.
enum class LiveHistoryType : std::int32_t { Listed = 1, Purchased = 2 };
DESCRIBED_ENUM(LiveHistoryType);

/// Whether an item is kept or put up for sale.
enum class InventoryState : std::int32_t { Owned = 0, Sell = 1 };
DESCRIBED_ENUM(InventoryState);

/// The kind of item that watching advertisements unlocks.
enum class AdUnlockType : std::int32_t {
    Avatar = 0,
    Frame = 1,
    BodySurface = 2,
    RimSurface = 3,
    Decal = 4,
    Emote = 5,
    CarPack = 6,
    AccessoryGuide = 7,
    GlassSurface = 8,
    CarPack2 = 9,
};
DESCRIBED_ENUM(AdUnlockType);

/// The kinds of live events.
enum class EventType : std::uint8_t {
    SpecialEvent = 1,
    SpecialEvent2 = 2,
    GoldEvent = 3,
    GoldEvent2 = 4,
    CarEvent = 5,
    CarEvent2 = 6,
    SuperValue = 7,
    AccessoryEvent = 9,
};
DESCRIBED_ENUM(EventType);

/// The platform of a mail or a payment.
enum class PlatformType : std::int32_t { Android = 0, IOS = 1, All = 2, Fake = 3, SamSung = 4, Xsolla = 5 };
DESCRIBED_ENUM(PlatformType);

}  // namespace data
