#include "menu/showroom/car_choice/select_car_filter.h"

#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"
#include "net/store/garage/cars.h"

namespace menu {

DESCRIBE(ShowRoom_SelectCarFilter, FIELD(_selectCarPanel), FIELD(popupGarageFilterPF), FIELD(filterBtn));

void ShowRoom_SelectCarFilter::WhenCreated() {
    filterBtn->OnClick += Bind(this, &ShowRoom_SelectCarFilter::OpenFilterPanel);
    _selectCarPanel->OnShow += Bind(this, [this] { OnInit.Raise(); });
    _selectCarPanel->OnHide += Bind(this, [this] {
        if (_popupGarageFilter) _popupGarageFilter->SetActive(false);
    });
}

void ShowRoom_SelectCarFilter::OpenFilterPanel() {
    if (!_popupGarageFilter) {
        _popupGarageFilter = Instantiate(popupGarageFilterPF, _selectCarPanel);
        _popupGarageFilter->SetGaragePanel(this);
    }
    _popupGarageFilter->SetActive(true);
}

void ShowRoom_SelectCarFilter::FilterCar(GarageFilterData filterData) {
    const auto owned = DataManagerStatic::CarDataOwnerList();
    if (owned.IsEmpty()) return;
    _selectCarPanel->ReloadCarByFilter(owned.Where([&](const auto& car) { return filterData.Accepts(*car); }));
}

}  // namespace menu
