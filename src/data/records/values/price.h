#pragma once

#include "data/records/enums/car_enums.h"
#include "data/records/enums/economy_enums.h"
#include "data/records/record.h"

namespace data {

/// What something costs. A price normally sets one of the three amounts.
struct Price {
    DESCRIBED(Price);

    /// The amount to show: advertisements if there are any, else gold, else cash.
    int GetIntPrice() const;
    float GetPrice() const;
    /// Cash if there is any, else gold, else real money.
    CurrencyId GetCurrencyId() const;

    int Cash{};
    int Gold{};
    int Ads{};  ///< Advertisements to watch.
    String ProductId{};
    int PermissionId{};
    int LimitDailyAds{};  ///< Most views a day; 0 or less is no limit.
};

// Each gives a new price that holds only the three amounts, truncated toward zero.
Shared<Price> operator+(const Shared<Price>& a, const Shared<Price>& b);
Shared<Price> operator*(const Shared<Price>& price, float factor);
/// Dividing by 0 gives a price of nothing.
Shared<Price> operator/(const Shared<Price>& price, int divisor);

/// The price of an accessory of each quality within one tier. The bot market has a namesake.
struct AccessoryPrice {
    DESCRIBED(AccessoryPrice);

    int TierId{};
    Dictionary<Quality, Shared<Price>> PriceByQualities{};
};

/// An entry of the money pack list.
struct Money {
    DESCRIBED(Money);

    int ID{};
    String Name{};
    bool BestPrice{};
    int BonusPrice{};
};

}  // namespace data
