#pragma once

#include "data/records/enums/economy_enums.h"
#include "data/records/record.h"
#include "data/records/values/price.h"

namespace data {

struct CarData;
struct UnlockObject;

/// A car on sale for cash, gold or ads.
struct CarPack {
    DESCRIBED(CarPack);

    int Id{};
    Shared<data::CarData> CarData{};
    Shared<data::Price> Price{};
    Shared<UnlockObject> UnlockRequirement{};  ///< A stage to reach, or another pack to own.
};

struct BuyCarPackRequest {
    DESCRIBED(BuyCarPackRequest);

    int PackId{};
    data::PriceType PriceType{};
    bool IsOffline{};
    String InstanceId{};  ///< For the new car.
};

struct BuyCarPackResponse {
    DESCRIBED(BuyCarPackResponse);

    Shared<data::CarData> CarData{};
};

}  // namespace data
