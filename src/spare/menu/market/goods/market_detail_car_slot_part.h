#pragma once

#include "menu/shared/items/cars/car_slot_element.h"

namespace menu {

/// One of a car's slots that is only looked at: locked or empty, with the picture of what belongs in it.
class MarketDetailCarSlotPart : public Component {
public:
    DESCRIBED(MarketDetailCarSlotPart);

    void SetupData(const CarSlotElementData& slotData, const Shared<CarData>& carData);

private:
    Weak<AccessoryIconDefaultSO> accessoryIconDefaultSO;
    std::vector<Weak<Image>> iconImages;
    Weak<SceneObject> lockGO;
    Weak<SceneObject> emptyGO;
};

}  // namespace menu
