#pragma once

#include "data/records/market/market_listing.h"
#include "data/records/roots/scheduler_config.h"

/// What the residents of the players' market go by, in gold. A car counts with the parts that it wears.
namespace data::Rules {

int MarketWorth(const SchedulerConfig& plan, const MarketSellData& goods);

/// The most that a resident pays, which is the least that any resident asks for the same. So nobody gains by selling
/// them what they have offered.
int MostResidentsPay(const SchedulerConfig& plan, const MarketSellData& goods);

}  // namespace data::Rules
