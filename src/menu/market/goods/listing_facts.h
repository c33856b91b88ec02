#pragma once

#include "data/records/market/market_listing.h"
#include "menu/market/open.h"

/// What the market's screens say of a listing.
namespace menu::ListingFacts {

/// Whether its design is known. The others ask only then.
bool HasDesign(const MarketSellData& listing);
/// In gold.
int PriceOf(const MarketSellData& listing);
/// A car's counts what goes with it.
int PowerOf(const MarketSellData& listing);
/// A car's own, and that of an accessory's design.
Quality QualityOf(const MarketSellData& listing);
String NameOf(const MarketSellData& listing);

/// Of the two choices, the shorter.
bool IsHalfDay(int listingDuration);
/// By the server's clock; negative once it has run out.
TimeSpan TimeLeft(const MarketSellData& listing);
/// "12h : 30m"
std::string TimeText(TimeSpan left);

MarketInventoryData ItemOf(const MarketSellData& listing);

/// Logs a tap in the market.
void Track(const std::string& key);
/// The part of a key that names the goods: "car_101" or "acc_10142".
std::string KeyOf(const Shared<data::CarData>& car, const Shared<data::AccessoryData>& accessory);
inline std::string KeyOf(const MarketSellData& listing) {
    return KeyOf(listing.CarData, listing.AccessoryData);
}

}  // namespace menu::ListingFacts
