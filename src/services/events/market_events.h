#pragma once

#include "services/events/slots.h"

namespace data {
struct LiveHistoryData;
struct MarketBuyRequestData;
}  // namespace data

/// The player market.
namespace services::EventManager {

inline constexpr Multicast<Shared<MarketBuyRequestData>> OnBuyItemFromMarketSuccessLocal;
inline constexpr Multicast<int, int> OnReceiveNotiBuyItemFromMarketSuccess;
inline constexpr Multicast<> OnClaimCurrencyFromSoldItemSuccessLocal;
inline constexpr Provider<void(Shared<LiveHistoryData>)> SendMarketLiveHistory;
inline constexpr Provider<> RequestMarketLiveHistory;
inline constexpr Multicast<List<Shared<LiveHistoryData>>> OnReceivedMarketLiveHistory;

}  // namespace services::EventManager
