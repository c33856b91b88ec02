#pragma once

#include "data/config/customisation_queries.h"
#include "data/records/cars/car_data.h"
#include "data/records/enums/economy_enums.h"
#include "data/records/player/player_data.h"
#include "data/records/values/price.h"

namespace data::Rules {

/// What tells paint, rims, glass and decals apart.
struct Finish {
    /// A paint and a decal that covers the body take each other off.
    void PutOn(CarData& car, int id) const;

    AdUnlockType AdKind;
    Shared<Price> (*PriceOf)(int id);
    List<int> PlayerData::* Owned;
    int CarData::* Worn;
};

inline constexpr Finish BodyFinish{AdUnlockType::BodySurface, ConfigData::GetBodySurfacePrice,
                                   &PlayerData::BodySurfaceOwned, &CarData::BodySurfaceId};
inline constexpr Finish RimFinish{AdUnlockType::RimSurface, ConfigData::GetRimSurfacePrice,
                                  &PlayerData::RimSurfaceOwned, &CarData::RimSurfaceId};
inline constexpr Finish GlassFinish{AdUnlockType::GlassSurface, ConfigData::GetGlassSurfacePrice,
                                    &PlayerData::GlassSurfaceOwned, &CarData::GlassSurfaceId};
inline constexpr Finish DecalFinish{AdUnlockType::Decal, ConfigData::GetDecalPrice, &PlayerData::DecalOwned,
                                    &CarData::DecalId};

}  // namespace data::Rules
