#pragma once

#include <map>
#include <vector>

#include "data/records/market/market_listing.h"
#include "menu/layer.h"

namespace menu {

/// What the market's filters go by.
enum class MarketFilterKind {
    AccessoryType,
    Stat,   ///< The one that an accessory has.
    Class,  ///< Of the car, or of the car that the accessory fits; as are the next two.
    CarType,
    CarModel,
    Rarity,  ///< A car's own, and that of an accessory's design.
    Level,
    CombatItem,
};
DESCRIBED_ENUM(MarketFilterKind);

/// Which listings a list shows.
struct MarketFilter {
    /// Within a kind any of its values will do. A kind that is left out lets all pass.
    std::map<MarketFilterKind, std::vector<int>> Accepted;

    /// Goods without a design never pass.
    bool Accepts(const MarketSellData& listing) const;
    List<Shared<MarketSellData>> Apply(const List<Shared<MarketSellData>>& listings) const;
};

/// All that a filter can be set to, in the order in which the player sees it. Car models depend on the chosen classes
/// and types.
std::vector<int> FilterValuesOf(MarketFilterKind kind, const MarketFilter& chosen);

}  // namespace menu
