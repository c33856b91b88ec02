#include "data/rules/economy/resident_prices.h"

#include <algorithm>

#include "data/config/accessory_queries.h"
#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/records/market/bot_market.h"
#include "engine/math/scalar.h"

namespace data::Rules {
namespace {

int GoldFor(const List<Shared<PriceByQuality>>& prices, Quality quality) {
    const auto entry = prices.Find([&](const auto& each) { return each->Quality == quality; });
    return entry ? entry->Price->Gold : 0;
}

int WorthOfCar(const SchedulerConfig& plan, const MarketSellData& goods) {
    if (!goods.CarData) return 0;
    const auto prices =
        plan.CarMarketPrice->CarPrice.Find([&](const auto& each) { return each->CarId == goods.CarData->Id; });
    return prices ? GoldFor(prices->PriceByQuality, goods.CarData->Quality) : 0;
}

int WorthOfParts(const SchedulerConfig& plan, const MarketSellData& goods) {
    const auto worthOf = [&](const Shared<AccessoryData>& part) {
        const auto design = ConfigData::GetAccessoryById(part->itemId);
        return GoldFor(plan.AccessoryMarketPrice->AccessoryPrice->PriceByQuality, design->Quality);
    };
    return goods.AccessoryData ? worthOf(goods.AccessoryData) : goods.AttachedAccessories.Sum(worthOf);
}

/// The lower end of what residents ask, as a share of the worth.
float LeastAsked(const List<Shared<PriceRange>>& ranges) {
    float least = 1;
    for (const auto& range : ranges) least = std::min(least, range->Range.x);
    return least;
}

}  // namespace

int MarketWorth(const SchedulerConfig& plan, const MarketSellData& goods) {
    return WorthOfCar(plan, goods) + WorthOfParts(plan, goods);
}

int MostResidentsPay(const SchedulerConfig& plan, const MarketSellData& goods) {
    const float forCar = LeastAsked(plan.CarMarketPrice->PriceRange) * WorthOfCar(plan, goods);
    const float forParts = LeastAsked(plan.AccessoryMarketPrice->PriceRange) * WorthOfParts(plan, goods);
    return Math::FloorToInt(forCar + forParts);
}

}  // namespace data::Rules
