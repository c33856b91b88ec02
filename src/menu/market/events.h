#pragma once

#include "data/records/enums/car_enums.h"
#include "services/events/menu_enums.h"
#include "services/events/slots.h"

namespace data {
struct Car;
struct CarData;
struct MarketSellData;
}  // namespace data

/// Between the parts of the market.
namespace services::EventManager {

inline constexpr Multicast<Shared<MarketSellData>> OnSelectMarketItem;
inline constexpr Multicast<AccessoryType> OnSelectCatalogAccessory;
inline constexpr Multicast<Shared<Car>> OnSelectCatalogCar;
inline constexpr Multicast<int> OnBuyMoreSellSlotSuccessLocal;
inline constexpr Multicast<Shared<CarData>> OnRemoveItemFromInventorySuccessLocal;
inline constexpr Multicast<bool, Shared<MarketSellData>> OnBuyItemFromMarketDone;
inline constexpr Provider<MarketShowType()> GetMarketShowType;

}  // namespace services::EventManager
