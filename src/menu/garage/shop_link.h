#pragma once

#include "data/records/enums/economy_enums.h"
#include "engine/scene/component.h"
#include "menu/layer.h"

namespace menu {

/// Leads to a tab of the shop from where something is missing.
class ShopLink : public Component {
public:
    DESCRIBED(ShopLink);

    void Open();

private:
    ShopCashTabType tab = ShopCashTabType::NONE;
};

}  // namespace menu
