#pragma once

#include "data/records/cars/car.h"
#include "data/records/cars/car_data.h"
#include "engine/gui/text/text.h"
#include "menu/shared/players/racer_car_icon.h"
#include "ui/icons/quality_displays.h"

namespace menu {

/// What a row says of a car: its picture on the ground of its quality, its name, type, level and combat power.
class CarDataItem : public Component {
public:
    DESCRIBED(CarDataItem);

    /// Nothing changes without a car.
    void SetupData(Shared<data::CarData> carData);
    /// Loads the picture again: the one taken of this very car, or else its design's.
    void SetupIcon();
    bool ShowsIcon() const { return carIconImg->IsShown(); }

    Shared<data::CarData> CarData;
    Shared<Car> CarInfo;

private:
    Weak<CarQualityDisplaySO> carQualityDisplaySO;
    Weak<Text> carLevelTxt;
    Weak<Text> carName;
    Weak<Text> carTypeTxt;
    Weak<Text> combatPowerTxt;
    Weak<Image> carBgImage;
    Weak<RacerCarIcon> carIconImg;
};

}  // namespace menu
