#pragma once

#include <optional>

#include "menu/garage/car_garage_item_select.h"
#include "menu/garage/car_list_panel.h"
#include "menu/shared/car_filter/popup_garage_filter.h"

namespace menu {

/// The player's cars. The selected one has a card over its row, with what can be done with it; the equipped car is
/// selected first.
class GarageOwnerPanel : public CarListPanel, public IOwnerCarPanel {
public:
    DESCRIBED(GarageOwnerPanel);

    static CarGarageViewState CurrentState() { return Global<OwnedView>().State; }

    void SetActive(bool isOn) override;
    void FilterCar(GarageFilterData filterData) override;
    /// Keeps the filter.
    void ReloadData();

private:
    struct OwnedView : View {};

    void WhenCreated() override;
    void ShowList() override { InitCarOwnerPanel(); }
    View& CurrentView() const override { return Global<OwnedView>(); }
    void AnnounceView(CarGarageViewState state) override;
    void WhenRowsMove() override;

    void InitCarOwnerPanel();
    void SetupData(const List<Shared<CarData>>& cars);
    Row GetCarGarageItemPlaceHolder(const String& carInstanceId) const;

    // The card and the room that it needs below its row.
    void SelectCar(const Shared<CarData>& car);
    void OnSelectCarGarageItem(Weak<CarGarageItem> item);
    void UnSelectCarItem();
    float CalculateAddSize(const Row& row) const;
    float TopWithHeading(const Row& row) const;
    void MakeRoom(const Row& row);

    void OnOpenFilterGarage();
    Weak<menu::PopupGarageFilter> PopupGarageFilter();

    Weak<Button> filterBtn;
    Weak<Button> unSelectButton;
    Weak<menu::PopupGarageFilter> popupGarageFilterPF;
    Weak<CarGarageItemSelect> carGarageItemSelect;
    Weak<SceneObject> noCarNote;  ///< When the filter leaves nothing.

    Row _selectedRow;
    Tween _makingRoom;
    std::optional<GarageFilterData> LastFilterData;
    Weak<menu::PopupGarageFilter> _popupGarageFilter;
};

}  // namespace menu
