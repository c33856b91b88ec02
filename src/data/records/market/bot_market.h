#pragma once

#include "data/records/enums/car_enums.h"
#include "data/records/record.h"
#include "data/records/values/price.h"
#include "data/records/values/vectors.h"

// The tables of the server's bot sellers. A `Vector2D` is a range, and each "Rate" holds weights.

namespace data {

struct CarSellInfo {
    DESCRIBED(CarSellInfo);

    Vector2D NumberCarDayLimit{};
    Vector2D NumberCarPerTrigger{};
    Dictionary<Quality, int> QualityRate{};
    Dictionary<int, int> TierRate{};
    Dictionary<CarType, int> CarTypeRate{};
    List<int> ItemLifeTime{};  ///< Listing durations to choose from.
};

struct AccessorySellInfo {
    DESCRIBED(AccessorySellInfo);

    Vector2D NumberAccessoryDayLimit{};
    Vector2D NumberAccessoryPerTrigger{};
    Dictionary<Quality, int> QualityRate{};
    Dictionary<int, int> TierRate{};
    Dictionary<CarType, int> CarTypeRate{};
    Dictionary<AccessoryType, int> AccessoryTypeRate{};
    List<int> ItemLifeTime{};
};

struct BotSellItemToMarketInfo {
    DESCRIBED(BotSellItemToMarketInfo);

    Shared<data::CarSellInfo> CarSellInfo{};
    Shared<data::AccessorySellInfo> AccessorySellInfo{};
};

struct BotMarketConfig {
    DESCRIBED(BotMarketConfig);

    String CronTrigger{};  ///< When the bots list items.
    Shared<data::BotSellItemToMarketInfo> BotSellItemToMarketInfo{};
    String UpdateListCronTrigger{};  ///< When the listings are refreshed.
};

struct PriceByQuality {
    DESCRIBED(PriceByQuality);

    data::Quality Quality{};
    Shared<data::Price> Price{};
};

struct CarPrice {
    DESCRIBED(CarPrice);

    int CarId{};
    List<Shared<data::PriceByQuality>> PriceByQuality{};
};

struct PriceRange {
    DESCRIBED(PriceRange);

    float Rate{};
    Vector2D Range{};
};

namespace Schedulers {
/// The bots' accessory prices. The price tables have a namesake.
struct AccessoryPrice {
    DESCRIBED(AccessoryPrice);

    List<Shared<data::PriceByQuality>> PriceByQuality{};
};
}  // namespace Schedulers

struct CarMarketPrice {
    DESCRIBED(CarMarketPrice);

    List<Shared<data::CarPrice>> CarPrice{};
    List<Shared<data::PriceRange>> PriceRange{};
};

struct AccessoryMarketPrice {
    DESCRIBED(AccessoryMarketPrice);

    Shared<Schedulers::AccessoryPrice> AccessoryPrice{};
    List<Shared<data::PriceRange>> PriceRange{};
};

}  // namespace data
