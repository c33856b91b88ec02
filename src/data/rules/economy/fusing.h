#pragma once

#include <algorithm>

#include "data/records/accessories/accessory.h"
#include "data/records/workshop/workshop.h"

namespace data::Rules {

/// The chance that a fusion succeeds, in percent.
struct FuseChance {
    float Base = 0;  ///< Without ingredients.
    float Rate = 0;  ///< With them. It may pass the limit.
    float Max = 0;

    float Capped() const { return std::min(Rate, Max); }
    bool IsFull() const { return Rate >= Max; }
};

/// Goes by the designs, at the workshop's level. An absent ingredient adds nothing.
FuseChance ChanceToFuse(const WorkShop& workshop, const Accessory& fused, const List<Shared<Accessory>>& ingredients);

}  // namespace data::Rules
