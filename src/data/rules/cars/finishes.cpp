#include "data/rules/cars/finishes.h"

#include "data/records/customisation/decal.h"

namespace data::Rules {

void Finish::PutOn(CarData& car, int id) const {
    constexpr int nothing = -1;
    car.*Worn = id;
    if (!ConfigData::GetDecalExtend(car.DecalId)) return;

    if (Worn == &CarData::BodySurfaceId) car.DecalId = nothing;
    if (Worn == &CarData::DecalId) car.BodySurfaceId = nothing;
}

}  // namespace data::Rules
