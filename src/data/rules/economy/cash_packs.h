#pragma once

#include "data/records/shop/shop_cash.h"
#include "data/rules/change.h"

namespace data::Rules {

/// Buys a pack of cash for gold.
Change UpdateCash(const Shared<PlayerData>& player, const UpdateCashRequestData& request);

}  // namespace data::Rules
