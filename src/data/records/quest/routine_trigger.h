#pragma once

#include "data/records/record.h"

namespace data {

/// The daily counter of an offer of currency for an ad.
struct RoutineTriggerData {
    DESCRIBED(RoutineTriggerData);

    DateTime LastTrigger{};
    int Amount{};  ///< How often it was taken on the day of `LastTrigger`.
};

/// The counters of the cash and the gold offer.
struct GetRoutineTriggerAllResponse {
    DESCRIBED(GetRoutineTriggerAllResponse);

    Shared<RoutineTriggerData> MoreCurrencyCashTrigger{};
    Shared<RoutineTriggerData> MoreCurrencyGoldTrigger{};
};

}  // namespace data
