#pragma once

#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/cancellation.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"
#include "ui/icons/quality_displays.h"

namespace menu {

/// What a row says of a car: its picture on the ground of its quality, its name, type, level and combat power.
class CarDataItem : public Component {
public:
    DESCRIBED(CarDataItem);

    /// Nothing changes without a car.
    void SetupData(Shared<data::CarData> carData);
    /// Loads the picture again: the one taken of this very car, or else its design's.
    void SetupIcon() { LoadIconAsync(); }
    bool ShowsIcon() const { return carIconImg->IsEnabled() && carIconImg->GetSprite(); }

    Shared<data::CarData> CarData;
    Shared<Car> CarInfo;

private:
    Task<> LoadIconAsync();

    Weak<CarQualityDisplaySO> carQualityDisplaySO;
    Weak<Text> carLevelTxt;
    Weak<Text> carName;
    Weak<Text> carTypeTxt;
    Weak<Text> combatPowerTxt;
    Weak<Image> carBgImage;
    Weak<Image> carIconImg;
    CancellationSource _iconLoad;
};

}  // namespace menu
