/*
 * Describes the owned-car records for the wire, copies an owned car and turns its rolls into
 * maximum stats. The maximum stats join two records: the design supplies the ranges for the car's
 * quality, and the car supplies its own rolls.
 */
#include "data/records/cars/car_data.h"

#include "data/extensions/extensions.h"
#include "data/records/cars/car.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(CombatItemLevel, WIRE(1, CombatItemId), WIRE(2, Level));
// The numbers jump from 4 to 8; 5 to 7 have no field.
DESCRIBE(CarData, WIRE(1, Id), WIRE(2, InstanceID), WIRE(3, Level), WIRE(4, IsLock), WIRE(8, State),
         WIRE(9, BodySurfaceId), WIRE(10, RimSurfaceId), WIRE(11, BodyKitId), WIRE(12, DecalId), WIRE(13, Quality),
         WIRE(14, CombatItemLevels), WIRE(15, IndexMaxValue), WIRE(16, SubName), WIRE(17, GlassSurfaceId),
         WIRE(18, SpecialAttributes));
DESCRIBE(CarBlueprint, WIRE(1, CarId), WIRE(2, FragmentAmount));

Shared<CarData> CarData::Clone() const {
    auto clone = New<CarData>(*this);
    if (!CombatItemLevels.IsNull()) clone->CombatItemLevels = Extensions::Clone(CombatItemLevels);
    // The copy above still points to the original's rolls, so without this step a change to one
    // car's rolls would show in both.
    if (IndexMaxValue) clone->IndexMaxValue = IndexMaxValue->Clone();
    return clone;
}

Shared<CarBaseIndex> CarData::GetCarMaxIndexValue(const Shared<Car>& carConfig) const {
    const auto ranges = carConfig->BaseCarMaxIndices.GetOrDefault(Quality);
    // A quality without ranges ends here with a zeroed record, so the caller gets a result and not
    // null.
    if (!ranges) return New<CarBaseIndex>();

    const auto rolls = IndexMaxValue ? *IndexMaxValue : CarBaseIndex();
    return New<CarBaseIndex>({
        .Speed = ranges->Speed.At(rolls.Speed),
        .Acceleration = ranges->Acceleration.At(rolls.Acceleration),
        .Nitro = ranges->Nitro.At(rolls.Nitro),
        .Durable = ranges->Durable.At(rolls.Durable),
    });
}

}  // namespace data
