/*
 * Describes body kits for the wire and adds accessory stats to a kit step.
 */
#include "data/records/customisation/body_kit.h"

#include "data/records/accessories/accessory_data.h"
#include "data/wire/describe_record.h"

namespace data {

// Number 5 is skipped, so Price is 6 although it is the fifth member.
DESCRIBE(UpgradeInfo, WIRE(1, Speed), WIRE(2, Acceleration), WIRE(3, Durable), WIRE(4, NitroTime), WIRE(6, Price));
DESCRIBE(BodyKit, WIRE(1, Id), WIRE(2, AccessoryIds), WIRE(3, Name), WIRE(4, Price), WIRE(5, CarId), WIRE(6, Model2D),
         WIRE(7, Quality), WIRE(8, LowerValue), WIRE(9, DecalId), WIRE(10, SurfaceId), WIRE(11, WheelTransformerId),
         WIRE(12, Model3D), WIRE(13, BaseInfos), WIRE(14, UpgradeInfos));

// Returns a new value and leaves both operands alone, so additions can be chained: Speed 10 with
// accessories of 2 and 3 gives 15.
UpgradeInfo UpgradeInfo::operator+(const AccessoryData& accessory) const {
    return {
        .Speed = Speed + accessory.speed,
        .Acceleration = Acceleration + accessory.acceleration,
        .Durable = Durable + accessory.durable,
        .NitroTime = NitroTime + accessory.nitro,
    };
}

}  // namespace data
