#pragma once

#include "data/records/api/http_response.h"
#include "data/records/enums/car_enums.h"
#include "data/records/enums/economy_enums.h"
#include "engine/tasks/task.h"
#include "services/events/menu_enums.h"
#include "services/events/slots.h"

namespace engine {
class Canvas;
}

namespace data {
struct AccessoryData;
struct Car;
struct CarData;
struct LiveHistoryData;
struct MarketBuyRequestData;
struct MarketSellData;
}  // namespace data

/// Player market.
namespace services::EventManager {

inline constexpr Multicast<> OnSellItemToMarketSuccessLocal;
inline constexpr Multicast<Shared<MarketBuyRequestData>> OnBuyItemFromMarketSuccessLocal;
inline constexpr Multicast<int, int> OnReceiveNotiBuyItemFromMarketSuccess;
inline constexpr Multicast<> OnModifyListedItemSuccessLocal;
inline constexpr Multicast<> OnClaimCurrencyFromSoldItemSuccessLocal;
inline constexpr Multicast<Shared<MarketSellData>> OnSelectMarketItem;
inline constexpr Multicast<AccessoryType> OnSelectCatalogAccessory;
inline constexpr Multicast<Shared<Car>> OnSelectCatalogCar;
inline constexpr Multicast<bool> OnCheckPassiveEffect;
inline constexpr Multicast<bool, bool> OnCheckPassiveCurrent;
inline constexpr Multicast<bool, bool> OnCheckPassiveCompare;
inline constexpr Multicast<int> OnBuyMoreSellSlotSuccessLocal;
inline constexpr Provider<void(Shared<LiveHistoryData>)> SendMarketLiveHistory;
inline constexpr Provider<> RequestMarketLiveHistory;
inline constexpr Multicast<List<Shared<LiveHistoryData>>> OnReceivedMarketLiveHistory;
inline constexpr Provider<Task<ReplyStatus>(String)> UnEquipAllAccessoriesOnCar;
inline constexpr Multicast<int> OnBuyMoreSellSlotSuccessLocalWithIndex;
inline constexpr Multicast<> OnUnEquipCarAccessorySuccess;
inline constexpr Multicast<Shared<MarketSellData>> OnCLickButtonBuy;
inline constexpr Multicast<Shared<CarData>> OnRemoveItemFromInventorySuccessLocal;
inline constexpr Multicast<int> OnClickOpenSellSlot;
inline constexpr Multicast<Shared<CarData>> OnUnlistCarFromMarketSuccessLocal;
inline constexpr Multicast<> OnUnlistCarFromMarketFailed;
inline constexpr Multicast<Shared<AccessoryData>> OnUnlistAccessoryFromMarketSuccessLocal;
inline constexpr Multicast<bool, Shared<MarketSellData>> OnBuyItemFromMarketDone;
inline constexpr Provider<Weak<Canvas>()> GetMarketCanvas;
inline constexpr Multicast<MarketItemType> OnMarketItemTypeChanged;
inline constexpr Provider<MarketItemType()> GetMarketItemType;
inline constexpr Multicast<MarketShowType> OnMarketShowTypeChanged;
inline constexpr Provider<MarketShowType()> GetMarketShowType;

}  // namespace services::EventManager
