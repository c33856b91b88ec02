#pragma once

#include "menu/garage/car_list_panel.h"
#include "menu/shared/items/description_bubble.h"

namespace menu {

/// The cars on sale.
class GaragePackPanel : public CarListPanel {
public:
    DESCRIBED(GaragePackPanel);

    static CarGarageViewState CurrentState() { return Global<PackView>().State; }

private:
    struct PackView : View {};

    void WhenCreated() override;
    void ShowList() override;
    View& CurrentView() const override { return Global<PackView>(); }
    void AnnounceView(CarGarageViewState state) override;

    void ReloadData();
    void ShowPackData();
    void JumpToCarPack();

    Weak<PopupDescription> popupDescription;  ///< Explains the locks of all rows.
};

}  // namespace menu
