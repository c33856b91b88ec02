/*
 * Describes the wire form of owned accessories, and copies and compares them. Collection entries
 * match by design id, other accessories by their stat rolls.
 */
#include "data/records/accessories/accessory_data.h"

#include <cmath>

#include "data/extensions/extensions.h"
#include "data/records/quest/collection.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(ItemPassiveEffectData, WIRE(1, id), WIRE(2, value));
DESCRIBE(AccessoryData, WIRE(1, instanceId), WIRE(2, itemId), WIRE(3, level), WIRE(4, speed), WIRE(5, acceleration),
         WIRE(6, durable), WIRE(7, nitro), WIRE(8, isLocked), WIRE(9, carDataEquipId), WIRE(10, carDefaultId),
         WIRE(11, bodyKitId), WIRE(12, isNew), WIRE(13, advantageEffectForItem), WIRE(14, disadvantageEffectForItem),
         WIRE(15, combatItemId), WIRE(16, Type), WIRE(17, Quality));

Shared<AccessoryData> AccessoryData::Clone() const {
    auto clone = New<AccessoryData>(*this);
    // Copying the record copies only pointers to the effects, so both lists are cloned to keep
    // changes to the copy out of the original. A null list stays null.
    for (auto* effects : {&clone->advantageEffectForItem, &clone->disadvantageEffectForItem}) {
        if (!effects->IsNull()) *effects = Extensions::Clone(*effects);
    }
    return clone;
}

bool AccessoryData::Equals(const Shared<AccessoryCollectedData>& other) const {
    // A null `other` gives false.
    return other && other->Id == itemId;
}

int AccessoryData::CompareTo(const Shared<AccessoryData>& other) const {
    // `other` must not be null. Each accessory can beat the other: speed 0.5 and nitro 0.2 against
    // 0.2 and 0.5 gives -1 both ways.
    const bool better = speed > other->speed || acceleration > other->acceleration ||
                        std::abs(durable) > std::abs(other->durable) || nitro > other->nitro;
    return better ? -1 : 1;
}

}  // namespace data
