#include "data/records/values/price.h"

#include "data/wire/describe_record.h"
#include "engine/math/scalar.h"

namespace data {

DESCRIBE(Price, WIRE(1, Cash), WIRE(2, Gold), WIRE(3, Ads), WIRE(4, ProductId), WIRE(5, PermissionId),
         WIRE(6, LimitDailyAds));
DESCRIBE(AccessoryPrice, DESCRIBED_AS("ClassExtends.AccessoryPrice"), WIRE(1, TierId), WIRE(2, PriceByQualities));
DESCRIBE(Money, WIRE(1, ID), WIRE(2, Name), WIRE(3, BestPrice), WIRE(4, BonusPrice));

int Price::GetIntPrice() const {
    if (Ads >= 1) return Ads;
    return Gold >= 1 ? Gold : Cash;
}

float Price::GetPrice() const {
    return static_cast<float>(GetIntPrice());
}

CurrencyId Price::GetCurrencyId() const {
    if (Cash >= 1) return CurrencyId::Cash;
    return Gold >= 1 ? CurrencyId::Gold : CurrencyId::Money;
}

Shared<Price> operator+(const Shared<Price>& a, const Shared<Price>& b) {
    return New<Price>({.Cash = a->Cash + b->Cash, .Gold = a->Gold + b->Gold, .Ads = a->Ads + b->Ads});
}

Shared<Price> operator*(const Shared<Price>& price, float factor) {
    const auto scaled = [&](int amount) { return Math::TruncateToInt(static_cast<float>(amount) * factor); };
    return New<Price>({.Cash = scaled(price->Cash), .Gold = scaled(price->Gold), .Ads = scaled(price->Ads)});
}

Shared<Price> operator/(const Shared<Price>& price, int divisor) {
    if (divisor == 0) return New<Price>();
    return New<Price>({.Cash = price->Cash / divisor, .Gold = price->Gold / divisor, .Ads = price->Ads / divisor});
}

}  // namespace data
