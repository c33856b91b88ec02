#include "menu/market/goods/listing_facts.h"

#include <algorithm>

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/display/item_facts.h"
#include "data/display/time_texts.h"
#include "data/rules/cars/combat_power.h"
#include "engine/text/format.h"
#include "net/store/garage/accessories.h"
#include "net/store/player.h"
#include "services/analytics/analytics.h"
#include "services/time/server_clock.h"

namespace menu {

Shared<MarketSellData> MarketInventoryData::ConverInitialInventoryToMarketData() const {
    const auto worn = CarData ? DataManagerStatic::GetListAccessoryEquipOnCar(CarData->InstanceID)
                              : List<Shared<data::AccessoryData>>();
    return New<MarketSellData>({.SellerId = DataManagerStatic::AccountID(),
                                .CarData = CarData,
                                .AccessoryData = AccessoryData,
                                .SlotIndex = SlotIndex,
                                .AttachedAccessories = worn});
}

namespace ListingFacts {

bool HasDesign(const MarketSellData& listing) {
    if (listing.CarData) return static_cast<bool>(ConfigData::GetCarById(listing.CarData->Id));
    return listing.AccessoryData && ConfigData::GetAccessoryById(listing.AccessoryData->itemId);
}

int PriceOf(const MarketSellData& listing) {
    return listing.Price ? listing.Price->GetIntPrice() : 0;
}

int PowerOf(const MarketSellData& listing) {
    return listing.CarData ? CombatPowerHelper::CalculateCombatPower(listing.CarData, listing.AttachedAccessories,
                                                                     !listing.AttachedAccessories.IsEmpty())
                           : CombatPowerHelper::CalculateCombatPower(listing.AccessoryData);
}

Quality QualityOf(const MarketSellData& listing) {
    return listing.CarData ? listing.CarData->Quality : QuorUtils::GetAccessoryQuality(listing.AccessoryData);
}

String NameOf(const MarketSellData& listing) {
    return listing.CarData ? QuorUtils::GetCarName(listing.CarData)
                           : String(QuorUtils::GetAccessoryName(listing.AccessoryData));
}

bool IsHalfDay(int listingDuration) {
    constexpr int halfDay = 120, olderHalfDay = 12;
    return listingDuration == halfDay || listingDuration == olderHalfDay;
}

TimeSpan TimeLeft(const MarketSellData& listing) {
    return listing.SellTime.AddHours(listing.ListingDuration) - QuorUtils::CurrentTime();
}

std::string TimeText(TimeSpan left) {
    const auto clock = QuorUtils::ConvertTimespan(left);
    return fmt::format("{}h : {}m", clock.Hours, clock.Minutes);
}

MarketInventoryData ItemOf(const MarketSellData& listing) {
    const auto isLocked = listing.CarData ? listing.CarData->IsLock : listing.AccessoryData->isLocked;
    return {.CarData = listing.CarData,
            .AccessoryData = listing.AccessoryData,
            .IsLocked = isLocked,
            .Quality = QualityOf(listing),
            .Power = PowerOf(listing),
            .SlotIndex = listing.SlotIndex};
}

void Track(const std::string& key) {
    FirebaseManager::FirebaseUITrackingLog("ui_market", key);
}

std::string KeyOf(const Shared<data::CarData>& car, const Shared<data::AccessoryData>& accessory) {
    if (accessory) return fmt::format("acc_{}", accessory->itemId);
    return car ? fmt::format("car_{}", car->Id) : "";
}

}  // namespace ListingFacts
}  // namespace menu
