#pragma once

#include "data/records/record.h"

namespace data {

struct AccessoryMarketPrice;
struct BotMarketConfig;
struct CarMarketPrice;

/// The root of the configuration of the server's bot market.
struct SchedulerConfig {
    DESCRIBED(SchedulerConfig);

    Shared<data::BotMarketConfig> BotMarketConfig{};
    List<String> NamePlayers{};  ///< The names under which the bots sell.
    Shared<data::CarMarketPrice> CarMarketPrice{};
    Shared<data::AccessoryMarketPrice> AccessoryMarketPrice{};
};

}  // namespace data
