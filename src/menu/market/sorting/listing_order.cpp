#include "menu/market/sorting/listing_order.h"

#include <algorithm>
#include <array>
#include <deque>
#include <tuple>

#include "data/config/car_queries.h"
#include "data/records/cars/car.h"
#include "engine/core/describe.h"
#include "engine/math/random.h"
#include "menu/market/goods/listing_facts.h"
#include "net/store/economy/market.h"

namespace menu {

DESCRIBE_ENUM(MarketLayerSortingType, Default, PriceDecrease, PriceAscending, RarityDecrease, RarityAscending,
              PowerDecrease, PowerAscending, ClassDecrease, ClassAscending);

namespace ListingOrder {
namespace {

using enum MarketLayerSortingType;
using Listing = Shared<MarketSellData>;

/// What fits a car of the player's comes first.
List<Listing> PartsSortingDefault(const List<Listing>& listings) {
    const auto fits = [](const Listing& listing) {
        return listing->AccessoryData && DataManagerStatic::CanUseThisAccessory(listing->AccessoryData);
    };
    auto sorted = listings.Where(fits);
    sorted.AddRange(listings.Where([&](const Listing& listing) { return !fits(listing); }));
    return sorted;
}

/// Works each key out only once.
template <class Key>
List<Listing> SortBy(const List<Listing>& listings, Key key, bool isDescending) {
    std::vector<std::pair<int, Listing>> keyed;
    for (const auto& listing : listings) keyed.emplace_back(isDescending ? -key(*listing) : key(*listing), listing);
    std::ranges::stable_sort(keyed, {}, &std::pair<int, Listing>::first);
    auto sorted = List<Listing>::New();
    for (auto& entry : keyed) sorted.Add(std::move(entry.second));
    return sorted;
}

constexpr int Kinds = 4;  ///< Of classes, of qualities and of types. Each is numbered from 1.
constexpr int BatchSize = 9;
constexpr int TypeStep = 1000;

/// The cars on offer by class, quality and type, to be taken out one by one.
class CarStock {
public:
    /// False for a car that is of no known class, quality or type.
    bool Add(const Listing& listing) {
        const auto design = listing->CarData ? ConfigData::GetCarById(listing->CarData->Id) : nullptr;
        if (!design || static_cast<int>(design->Type) % TypeStep != 0) return false;
        const int category = static_cast<int>(design->Category), quality = static_cast<int>(listing->CarData->Quality);
        const int type = static_cast<int>(design->Type) / TypeStep;
        const auto isKnown = [](int kind) { return kind >= 1 && kind <= Kinds; };
        if (!isKnown(category) || !isKnown(quality) || !isKnown(type)) return false;
        _groups.at(category - 1).at(quality - 1).at(type - 1).push_back(listing);
        ++_counts.at(category - 1);
        return true;
    }

    /// That class, or else the next lower one that has any, or else the next higher one; 0 when there are none.
    int NearestClass(int wanted) const {
        for (int category = wanted; category >= 1; --category) {
            if (_counts.at(category - 1) > 0) return category;
        }
        for (int category = wanted + 1; category <= Kinds; ++category) {
            if (_counts.at(category - 1) > 0) return category;
        }
        return 0;
    }

    /// The class must have one. Qualities and types take turns with `turn`, which counts from 1.
    Listing Take(int category, int turn) {
        for (int offset = 0; offset < Kinds; ++offset) {
            const int quality = (turn + offset + Kinds - 1) % Kinds;
            for (int step = 0; step < Kinds; ++step) {
                auto& group = _groups.at(category - 1).at(quality).at((turn + step) % Kinds);
                if (group.empty()) continue;
                auto taken = std::move(group.front());
                group.pop_front();
                --_counts.at(category - 1);
                return taken;
            }
        }
        return nullptr;
    }

private:
    std::array<std::array<std::array<std::deque<Listing>, Kinds>, Kinds>, Kinds> _groups;
    std::array<int, Kinds> _counts{};
};

}  // namespace

List<Listing> SortingHandle(const List<Listing>& listings, MarketLayerSortingType type, CarCategory carClass) {
    const auto quality = [](const MarketSellData& listing) {
        return static_cast<int>(ListingFacts::QualityOf(listing));
    };
    switch (type) {
        case PriceDecrease:
        case PriceAscending: return SortBy(listings, &ListingFacts::PriceOf, type == PriceDecrease);
        case RarityDecrease:
        case RarityAscending: return SortBy(listings, quality, type == RarityDecrease);
        case PowerDecrease:
        case PowerAscending: return SortBy(listings, &ListingFacts::PowerOf, type == PowerDecrease);
        default: break;
    }
    const bool areCars = !listings.IsEmpty() && listings.First()->CarData;
    return areCars ? CarSortingDefault(listings, carClass) : PartsSortingDefault(listings);
}

List<Listing> CarSortingDefault(const List<Listing>& listings, CarCategory carClass) {
    if (listings.Count() <= BatchSize) return listings.Copy();

    CarStock stock;
    auto others = List<Listing>::New();
    for (const auto& listing : listings) {
        if (!stock.Add(listing)) others.Add(listing);
    }

    const int ownClass = std::clamp(static_cast<int>(carClass), 1, Kinds);
    auto sorted = List<Listing>::New();
    while (stock.NearestClass(ownClass) > 0) {
        std::array<int, Kinds> turns{};
        auto batch = List<Listing>::New();
        for (int place = 0; place < BatchSize; ++place) {
            const int wanted = place % ownClass == 0 ? ownClass : place % ownClass;
            const int category = stock.NearestClass(wanted);
            if (category > 0) batch.Add(stock.Take(category, ++turns.at(category - 1)));
        }
        Random::Generator().Shuffle(batch);
        sorted.AddRange(batch);
    }
    sorted.AddRange(others);
    return sorted;
}

List<MarketInventoryData> SortListInventoryData(const List<MarketInventoryData>& items, MarketLayerSortingType type) {
    const auto keyOf = [type](const MarketInventoryData& item) {
        const int quality = static_cast<int>(item.Quality);
        const bool isAccessory = !item.CarData;
        switch (type) {
            case RarityAscending: return std::tuple(item.IsLocked, quality, isAccessory, -item.Power);
            case PowerDecrease: return std::tuple(item.IsLocked, -item.Power, isAccessory, 0);
            case PowerAscending: return std::tuple(item.IsLocked, item.Power, isAccessory, 0);
            default: return std::tuple(item.IsLocked, -quality, isAccessory, -item.Power);
        }
    };
    return items.OrderBy(keyOf);
}

}  // namespace ListingOrder
}  // namespace menu
