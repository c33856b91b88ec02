/*
 * Describes the wire form of accessory designs and turns their stat ranges into numbers. A range
 * yields a stat in two ways: a random draw, or the stored roll of an owned copy. It can also be
 * cut into equal steps to give the gain of one step.
 */
#include "data/records/accessories/accessory.h"

#include "data/records/accessories/accessory_data.h"
#include "data/wire/describe_record.h"
#include "engine/math/random.h"

namespace data {

// Protobuf identifies a field by its number, so renaming a member keeps old data readable while
// renumbering does not.
DESCRIBE(AccessoryBaseIndex, WIRE(1, Speed), WIRE(2, Acceleration), WIRE(3, Durable), WIRE(4, NitroTime));
DESCRIBE(AccessoryBaseInfo, WIRE(1, Speed), WIRE(2, Acceleration), WIRE(3, Durable), WIRE(4, NitroTime));
DESCRIBE(ItemEffectBase, WIRE(1, Id), WIRE(2, BaseIndex));
DESCRIBE(ItemPassiveEffectInfo, WIRE(1, Id), WIRE(2, DescriptionI2));
DESCRIBE(Accessory, WIRE(1, Id), WIRE(2, Type), WIRE(3, Name), WIRE(4, AccessoryBaseInfo), WIRE(5, Price),
         WIRE(6, Model), WIRE(7, Quality), WIRE(8, CarId), WIRE(9, SoundClick), WIRE(10, AccessoryUpgradeId),
         WIRE(11, AdvantageEffectForItem), WIRE(12, DisadvantageEffectForItem), WIRE(13, AccessorySetId));
DESCRIBE(AccessorySet, WIRE(1, Id), WIRE(2, ActiveAmount), WIRE(3, WheelTransformId), WIRE(4, LowerTransformId));

namespace {

double DrawFromRange(Vector2D range) {
    // For a range of 2 to 6, a draw of 0.25 gives 2 + 0.25 * 4 = 3.
    return range.x + Random::Generator().NextDouble() * (static_cast<double>(range.y) - range.x);
}

}  // namespace

double AccessoryBaseInfo::GetRandomSpeed() const {
    return DrawFromRange(Speed);
}
double AccessoryBaseInfo::GetRandomAcceleration() const {
    return DrawFromRange(Acceleration);
}
double AccessoryBaseInfo::GetRandomDurable() const {
    return DrawFromRange(Durable);
}
double AccessoryBaseInfo::GetRandomNitroTime() const {
    return DrawFromRange(NitroTime);
}

AccessoryBaseInfo AccessoryBaseInfo::operator/(float divisor) const {
    // Both ends are scaled, so 10 to 20 divided by 2 becomes 5 to 10.
    const auto divided = [&](Vector2D range) { return Vector2D{range.x / divisor, range.y / divisor}; };
    return {divided(Speed), divided(Acceleration), divided(Durable), divided(NitroTime)};
}

Shared<AccessoryBaseIndex> Accessory::GetAccessoryIndex(const Shared<AccessoryData>& accessoryData) const {
    // An owned accessory stores -1 for a stat that it lacks, which must add nothing and not
    // extrapolate below the range.
    const auto stat = [](Vector2D range, float roll) { return roll < 0 ? 0 : range.At(roll); };
    // The design must have its ranges: the pointer is not checked.
    const auto& ranges = *AccessoryBaseInfo;
    return New<AccessoryBaseIndex>({
        .Speed = stat(ranges.Speed, accessoryData->speed),
        .Acceleration = stat(ranges.Acceleration, accessoryData->acceleration),
        .Durable = stat(ranges.Durable, accessoryData->durable),
        .NitroTime = stat(ranges.NitroTime, accessoryData->nitro),
    });
}

Shared<AccessoryBaseIndex> Accessory::GetWSIndexAdd(int numberCategoryPoint, float mulIndex) const {
    // Without points there are no steps: all four stats stay 0, and the division below never sees
    // a zero.
    if (numberCategoryPoint <= 0) return New<AccessoryBaseIndex>();

    const auto step = [&](Vector2D range) {
        // For 10 to 30, 4 points and a `mulIndex` of 2, this is 20 / 4 * 2 = 10. The start of the
        // range is not part of it.
        return (range.y - range.x) / static_cast<float>(numberCategoryPoint) * mulIndex;
    };
    const auto& ranges = *AccessoryBaseInfo;
    return New<AccessoryBaseIndex>(
        {step(ranges.Speed), step(ranges.Acceleration), step(ranges.Durable), step(ranges.NitroTime)});
}

}  // namespace data
