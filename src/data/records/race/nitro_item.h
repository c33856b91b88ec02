#pragma once

#include "data/records/enums/combat_enums.h"
#include "data/records/record.h"
#include "data/records/values/vectors.h"

namespace data {

/// A nitro pick-up on a track.
struct NitroItem {
    DESCRIBED(NitroItem);

    NitroType Type{};
    int PercentNitro{};
    Vector3D Position{};
    float ReSpawnTime{};
};

/// When a race offers nitro for an ad.
struct NitroAds {
    DESCRIBED(NitroAds);

    float Progress{};  ///< The race progress from which it is offered.
    int Position{};    ///< The place from which on it is offered.
};

}  // namespace data
