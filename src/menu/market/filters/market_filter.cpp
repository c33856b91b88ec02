#include "menu/market/filters/market_filter.h"

#include <algorithm>

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/combat_queries.h"
#include "data/display/stat_labels.h"
#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car.h"
#include "engine/core/describe.h"

namespace menu {

DESCRIBE_ENUM(MarketFilterKind, AccessoryType, Stat, Class, CarType, CarModel, Rarity, Level, CombatItem);

namespace {

using enum MarketFilterKind;

/// An accessory counts with the first stat that it has.
int StatOf(const AccessoryData& accessory) {
    const std::pair<float, CarIndexType> stats[] = {{accessory.speed, CarIndexType::Speed},
                                                    {accessory.acceleration, CarIndexType::Acceleration},
                                                    {accessory.nitro, CarIndexType::Nitro},
                                                    {accessory.durable, CarIndexType::Durable}};
    const auto* const found = std::ranges::find_if(stats, [](const auto& stat) { return stat.first >= 0; });
    return static_cast<int>(found == std::end(stats) ? CarIndexType::None : found->second);
}

/// Only those of the chosen classes and types.
std::vector<int> CarModels(const MarketFilter& chosen) {
    const auto accepts = [&](MarketFilterKind kind, int value) {
        const auto found = chosen.Accepted.find(kind);
        return found == chosen.Accepted.end() || std::ranges::count(found->second, value) > 0;
    };
    std::vector<int> models;
    for (const int type : FilterValuesOf(CarType, chosen)) {
        if (!accepts(CarType, type)) continue;
        for (const auto& car : ConfigData::GetCarListByType().GetOrDefault(static_cast<data::CarType>(type))) {
            if (accepts(Class, static_cast<int>(car->Category))) models.push_back(car->Id);
        }
    }
    return models;
}

}  // namespace

bool MarketFilter::Accepts(const MarketSellData& listing) const {
    const auto passes = [&](MarketFilterKind kind, auto value) {
        const auto found = Accepted.find(kind);
        return found == Accepted.end() || std::ranges::count(found->second, static_cast<int>(value)) > 0;
    };
    const auto fits = [&](const Car& car) {
        return passes(Class, car.Category) && passes(CarType, car.Type) && passes(CarModel, car.Id);
    };

    if (const auto& car = listing.CarData) {
        const auto design = ConfigData::GetCarById(car->Id);
        return design && fits(*design) && passes(Rarity, car->Quality) && passes(Level, car->Level) &&
               (!Accepted.contains(CombatItem) ||
                car->CombatItemLevels.Any([&](const auto& item) { return passes(CombatItem, item->CombatItemId); }));
    }
    const auto& accessory = listing.AccessoryData;
    const auto design = accessory ? ConfigData::GetAccessoryById(accessory->itemId) : nullptr;
    const auto car = design ? ConfigData::GetCarById(design->CarId) : nullptr;
    return car && passes(AccessoryType, design->Type) && fits(*car) && passes(Rarity, design->Quality) &&
           passes(Stat, StatOf(*accessory)) && passes(CombatItem, accessory->combatItemId);
}

List<Shared<MarketSellData>> MarketFilter::Apply(const List<Shared<MarketSellData>>& listings) const {
    return listings.Where([this](const auto& listing) { return Accepts(*listing); });
}

std::vector<int> FilterValuesOf(MarketFilterKind kind, const MarketFilter& chosen) {
    constexpr int levels = 10;
    const auto numbers = [](auto... values) { return std::vector<int>{static_cast<int>(values)...}; };
    std::vector<int> values;
    switch (kind) {
        case AccessoryType: {
            using enum data::AccessoryType;
            return numbers(FrontBumper, RearBumper, Fender, Spoiler, Rim, Engine, Hood, Skirt);
        }
        case Stat:
            return numbers(CarIndexType::Speed, CarIndexType::Durable, CarIndexType::Acceleration, CarIndexType::Nitro);
        case Class: return numbers(CarCategory::Special, CarCategory::ClassA, CarCategory::ClassB, CarCategory::ClassC);
        case CarType:
            return numbers(data::CarType::Special, data::CarType::HyperCar, data::CarType::Pickup,
                           data::CarType::Sport);
        case Rarity: return numbers(Quality::Legendary, Quality::Epic, Quality::Rare, Quality::Common);
        case CarModel: return CarModels(chosen);
        case Level:
            for (int level = 1; level <= levels; ++level) values.push_back(level);
            return values;
        case CombatItem:
            for (const auto& item : ConfigData::GetCombatItemInfos()) values.push_back(item->Id);
            return values;
    }
    return values;
}

}  // namespace menu
