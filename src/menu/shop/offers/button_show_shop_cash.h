#pragma once

#include <any>

#include "data/records/enums/economy_enums.h"
#include "menu/layer.h"
#include "ui/dynamic_list/element.h"
#include "ui/layers/layer_type.h"

namespace menu {

/// Leads to a section of the shop from where something is missing, with a way back.
class ButtonShowShopCash : public Component, public IDataLoader {
public:
    DESCRIBED(ButtonShowShopCash);

    /// A list of things ends with it.
    void LoadData(const std::any& data) override;
    void OnMoreButtonClick();

private:
    ShopCashTabType ShopType = ShopCashTabType::NONE;
    bool isWithBack = true;  ///< Without it, the bottom bar turns to the shop.
    LayerType LayerTracking = LayerType::None;
};

}  // namespace menu
