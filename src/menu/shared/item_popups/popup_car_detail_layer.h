#pragma once

#include "menu/shared/item_popups/car_model_sheet.h"
#include "menu/shared/item_popups/open.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Shows any car in full, with the level that opens each slot.
class PopupCarDetailLayer : public LayerBase {
public:
    DESCRIBED(PopupCarDetailLayer);

    /// Ignores an absent car.
    void SetupData(const PopupCarDetailData& popupCarDetailData);
    void HidePopup();

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    Weak<Text> carNameTxt;
    Weak<Text> carSubNameTxt;
    Weak<CarModelSheet> _sheet;
    Weak<Text> _carPayloadText;
};

}  // namespace menu
