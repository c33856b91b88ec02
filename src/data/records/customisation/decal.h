#pragma once

#include "data/records/record.h"

namespace data {

/// The surfaces that a decal brings with it. An id below 1 leaves the car's own surface.
struct DecalExtend {
    DESCRIBED(DecalExtend);

    int SurfaceId{};
    int GlassSurfaceId{};
    int RimSurfaceId{};
};

/// Has no members; it is kept because the protocol knows it.
struct DecalData {
    DESCRIBED(DecalData);
};

}  // namespace data
