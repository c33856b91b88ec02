#pragma once

#include "engine/gui/controls/button.h"
#include "menu/shared/car_filter/popup_garage_filter.h"
#include "menu/showroom/car_choice/select_car_panel.h"

namespace menu {

/// Lets the garage's filter narrow the list of cars. A new showing of the list ends the filter.
class ShowRoom_SelectCarFilter : public Component, public IOwnerCarPanel {
public:
    DESCRIBED(ShowRoom_SelectCarFilter);

    void FilterCar(GarageFilterData filterData) override;

private:
    void WhenCreated() override;
    void OpenFilterPanel();

    Weak<ShowRoom_SelectCarPanel> _selectCarPanel;
    Weak<PopupGarageFilter> popupGarageFilterPF;
    Weak<Button> filterBtn;
    Weak<PopupGarageFilter> _popupGarageFilter;  ///< Made when it is first opened.
};

}  // namespace menu
