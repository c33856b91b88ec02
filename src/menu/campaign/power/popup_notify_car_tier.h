#pragma once

#include "engine/gui/controls/button.h"
#include "menu/shared/items/cars/car_sheet.h"
#include "ui/pools/mono_pool.h"

namespace data {
struct CarData;
}

namespace menu {

/// Lists the cars that suit the selected stage, and leads to the first of them that the player owns, or else to the
/// blueprint of the first. It fills itself whenever it is switched on.
class PopupNotifyCarTier : public Component {
public:
    DESCRIBED(PopupNotifyCarTier);

private:
    void WhenEnabled() override;

    void Close();
    void GoToGarageItem();
    void GoToBluePrint();

    Weak<CarTierItem> carTierItemSource;
    Weak<RectTransform> _container;
    Weak<Button> _goGarageButton;
    Weak<Button> _goBluePrintButton;

    MonoPool<CarTierItem> _monoPool;
    Shared<Car> _carConfig;      ///< The first on the list.
    String _instanceIDCarOwned;  ///< The player's first copy, of the best quality, of the first car that is owned.
};

}  // namespace menu
