/*
 * Registers the names of the reward, payment, chest, shop, market and event enums.
 */
#include "data/records/enums/economy_enums.h"

#include "engine/core/describe.h"

namespace data {

// The values skip 10 and 12, so a name's position in this list is not its value.
DESCRIBE_ENUM(RewardType, None, Currency, Exp, Scale, Energy, Level, Chest, Car, Accessory, Frame, SkipAds, Decal,
              Blueprint, BodySurface, GlassSurface, RimSurface);
DESCRIBE_ENUM(CurrencyId, Gold, Cash, Money, ShowroomMoney);
// Cash is 1 and Gold is 2, the reverse of CurrencyId, so a cast between the two would swap the
// currencies.
DESCRIBE_ENUM(PriceType, Cash, Gold, Ads, Purchase);
DESCRIBE_ENUM(GachaRandomType, AccessoryBlueprint, AccessoryBlueprintCar, Accessory, Blueprint, OwnedCar, UnownedCar,
              EquippedCar, UnequippedCar, Car);
DESCRIBE_ENUM(ChestType, Silver, Gold, Platinum);
DESCRIBE_ENUM(ChestPackType, Free, Car, Accessory);
DESCRIBE_ENUM(BattleChestState, Available, InProgress, ReadyToUnlock, Locked, None);
// NONE is listed last but has the value 0, so it is the zero-initialised tab.
DESCRIBE_ENUM(ShopCashTabType, PACK, GOLD, CASH, LEVEL_UP, CHEST, NONE);
DESCRIBE_ENUM(MarketItemType, Car, Accessory);
DESCRIBE_ENUM(LiveHistoryType, Listed, Purchased);
DESCRIBE_ENUM(InventoryState, Owned, Sell);
DESCRIBE_ENUM(AdUnlockType, Avatar, Frame, BodySurface, RimSurface, Decal, Emote, CarPack, AccessoryGuide, GlassSurface,
              CarPack2);
// Skips 8: AccessoryEvent is 9.
DESCRIBE_ENUM(EventType, SpecialEvent, SpecialEvent2, GoldEvent, GoldEvent2, CarEvent, CarEvent2, SuperValue,
              AccessoryEvent);
DESCRIBE_ENUM(PlatformType, Android, IOS, All, Fake, SamSung, Xsolla);

}  // namespace data
