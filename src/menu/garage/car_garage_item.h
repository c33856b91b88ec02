#pragma once

#include "menu/garage/owned_car_view.h"
#include "ui/dynamic_list/element.h"

namespace menu {

/// The row of one of the player's cars. A tap selects it.
class CarGarageItem : public OwnedCarView, public IDataLoader {
public:
    DESCRIBED(CarGarageItem);

    void LoadData(const std::any& data) override { Show(std::any_cast<Shared<data::CarData>>(data)); }

private:
    void WhenCreated() override;

    Weak<Button> mainButton;
};

}  // namespace menu
