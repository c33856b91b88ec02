#pragma once

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/shared/items/description_bubble.h"

namespace menu {

class AccessoryGuideItem;

/// What a car's accessories weigh against what it can carry. While the player looks at an accessory for sale, the bar
/// shows the load with that one on; the list of owned ones tells it the same by `UpdatePayloadCapacityByAccessory`.
class UpgradeCarPayload : public Component {
public:
    DESCRIBED(UpgradeCarPayload);

    // A car without a capacity has no bar, nor is there one without a car.

    void UpdatePayloadCapacity(Shared<CarData> carData, bool isOn);
    /// For another player's car.
    void UpdatePayloadCapacity(Shared<CarData> carData, const List<Shared<AccessoryData>>& accessories, bool isOn);
    /// The accessory takes the place of what the last car has in that slot.
    void UpdatePayloadCapacityByAccessory(const Shared<AccessoryData>& accessoryData);

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    void HandleClickPayloadCapacity();
    void PreviewGuide(Weak<AccessoryGuideItem> item);
    void Draw(int used, int capacity);

    Weak<SceneObject> payloadCapacityGO;
    Weak<Text> payloadCapacityTxt;
    Weak<Image> payloadCapacityImg;
    Weak<Image> payloadCapacityImg2;
    Weak<Button> payloadCapacityBtn;
    Weak<PopupDescription> payloadDescriptionGO;
    Color normalColorTxt = Colors::White;
    Color overColorTxt = Colors::Red;
    Color normalColorBg = Colors::White;
    Color overColorBg = Colors::Red;
    Color normalColorBg2 = Colors::White;
    Color overColorBg2 = Colors::Red;
    Shared<CarData> _carData;
};

}  // namespace menu
