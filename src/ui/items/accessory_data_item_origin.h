#pragma once

#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "engine/tasks/cancellation.h"
#include "ui/icons/quality_displays.h"

namespace ui {

/// Shows the badge of the accessory's set, and nothing for one that belongs to no set.
void ShowAccessorySet(Weak<Image> badge, const Accessory& design);

/// The card of an accessory without figures: its quality, icon, set and car, and whether it is on a car.
class AccessoryDataItemOrigin : public Component {
public:
    DESCRIBED(AccessoryDataItemOrigin);

    /// Ignores an absent accessory, and one without a design.
    virtual void Setup(Shared<AccessoryData> accessoryData);

private:
    Weak<AccessoryQualityDisplaySO> accessoryQualityDisplaySO;
    Weak<Image> iconAccessoryImg;
    Weak<Image> backgroundImg;
    Weak<Image> accessorySetIcon;
    Weak<Image> carIcon;
    Weak<SceneObject> equippedIcon;
    CancellationSource _iconLoad;
    CancellationSource _carIconLoad;
};

}  // namespace ui
