#pragma once

#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/chests/gacha_config.h"

/// The rolls of an accessory that a chest gives. A table that lacks a needed entry throws.
namespace data::Rules {

/// A new owned copy of the design, without an instance id.
Shared<AccessoryData> GetAccessoryData(const GachaConfig& tables, const Accessory& accessory);

/// That many different stats. For the two highest qualities the first one changes the odds of the rest.
List<StatType> GetStatsType(const GachaConfig& tables, int extraIndicesCount, Quality quality);

}  // namespace data::Rules
