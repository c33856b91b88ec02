#include "menu/shared/items/car_checks.h"

#include "data/config/accessory_queries.h"
#include "data/display/passive_effects.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"

namespace menu {

bool GarageUtilities::CheckNotifyCarData(const Shared<CarData>& car) {
    return car && !DataManagerStatic::GetAllAccessoryNewByCar().GetOrDefault(car->Id).IsEmpty();
}

bool GarageUtilities::HasGarageOwnerNotify() {
    return DataManagerStatic::CarDataOwnerList().Any(CheckNotifyCarData);
}

bool GarageUtilities::CheckHasEffect(const List<Shared<AccessoryData>>& accessories) {
    using PassiveEffects::Side;
    return std::ranges::any_of(accessories, [](const Shared<AccessoryData>& accessory) {
        const auto design = accessory ? ConfigData::GetAccessoryById(accessory->itemId) : nullptr;
        const auto has = [&](Side side) {
            const auto first = PassiveEffects::Of(*accessory, side).FirstOrDefault();
            return first && PassiveEffects::Strength(*first, PassiveEffects::Of(*design, side));
        };
        return design && (has(Side::Advantage) || has(Side::Disadvantage));
    });
}

}  // namespace menu
