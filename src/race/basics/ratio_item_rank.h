#pragma once

#include "engine/core/dictionary.h"
#include "race/basics/ability.h"

namespace race {

/// The item odds of one place in the race.
struct RatioItemRank {
    DESCRIBED(RatioItemRank);

    Dictionary<Ability::Identity, float> RatioItem;  ///< In percent.
};

}  // namespace race
