#pragma once

#include "data/records/cars/car_data.h"
#include "engine/gui/text/text.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Shows how much the car carries and how much it may. The player races all the same, or changes the heaviest
/// accessory.
class PopupSatisfyPayload : public LayerBase {
public:
    DESCRIBED(PopupSatisfyPayload);

    void InitLayer(Shared<CarData> carData, Action<> confirmAction);

private:
    void CloseLayer();
    Task<> HandleContinueButton();
    Task<> HandleChangeAccessoryButton();

    Weak<Text> overloadTxt;
    Action<> _continueAction;
    Shared<CarData> _carData;
};

}  // namespace menu
