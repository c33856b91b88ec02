#include "data/records/values/reward_item.h"

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/wire/describe_record.h"
#include "engine/math/scalar.h"

namespace data {

DESCRIBE(RewardItem, WIRE(1, RewardType), WIRE(2, ItemId), WIRE(3, QuantityMin), WIRE(4, QuantityMax),
         WIRE(5, Quantity), WIRE(6, RewardFromChest), WIRE(7, Base), WIRE(8, ObjectID), WIRE(9, CarData),
         WIRE(10, AccessoryData), WIRE(11, Quality));

Shared<RewardItem> RewardItem::Granted(data::RewardType type, int itemId, int quantity, String objectId,
                                       Shared<data::CarData> car, Shared<data::AccessoryData> accessory, int quality) {
    return New<RewardItem>({.RewardType = type,
                            .ItemId = itemId,
                            .QuantityMin = quantity,
                            .QuantityMax = quantity,
                            .Quantity = quantity,
                            .ObjectID = std::move(objectId),
                            .CarData = std::move(car),
                            .AccessoryData = std::move(accessory),
                            .Quality = quality});
}

Shared<RewardItem> RewardItem::Copy() const {
    auto copy = New<RewardItem>(*this);
    copy->RewardFromChest = false;
    copy->Base = nullptr;
    return copy;
}

Shared<RewardItem> RewardItem::DividedBy(float scale) const {
    const auto divided = [&](int quantity) { return Math::TruncateToInt(static_cast<float>(quantity) / scale); };
    return New<RewardItem>({.RewardType = RewardType,
                            .ItemId = ItemId,
                            .QuantityMin = divided(QuantityMin),
                            .QuantityMax = divided(QuantityMax),
                            .Quantity = divided(Quantity)});
}

Shared<RewardItem> RewardItem::Clone() const {
    auto clone = New<RewardItem>(*this);
    if (!Base.IsNull()) clone->Base = Base.Copy();
    if (CarData) clone->CarData = CarData->Clone();
    if (AccessoryData) clone->AccessoryData = AccessoryData->Clone();
    return clone;
}

}  // namespace data
