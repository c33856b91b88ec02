#include "menu/garage/garage_owner_panel.h"

#include <algorithm>
#include <map>

#include "data/config/car_queries.h"
#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"
#include "menu/garage/car_garage_item.h"
#include "menu/garage/events.h"
#include "menu/shared/events/car_events.h"
#include "menu/shared/items/garage_tracking.h"
#include "net/store/garage/cars.h"
#include "services/events/store_events.h"

namespace menu {

DESCRIBE(GarageOwnerPanel, FIELD(filterBtn), FIELD(unSelectButton), FIELD(popupGarageFilterPF),
         FIELD(carGarageItemSelect));

void GarageOwnerPanel::WhenCreated() {
    CarListPanel::WhenCreated();
    _basePaddingBottom = dynamicScrollView->Padding.Bottom;
    filterBtn->OnClick += Bind(this, &GarageOwnerPanel::OnOpenFilterGarage);
    unSelectButton->OnClick += Bind(this, &GarageOwnerPanel::UnSelectCarItem);

    EventManager::OnSelectCarGarageItem +=
        Bind(this, [this](Weak<CarGarageItem> item, bool) { OnSelectCarGarageItem(item); });
    EventManager::OnUnEquipCarSelectItem += Bind(this, &GarageOwnerPanel::UnSelectCarItem);
    EventManager::OnSellCarDone += Bind(this, [this](String) { ReloadData(); });
    EventManager::UpdateLocalDataDone += Bind(this, &GarageOwnerPanel::ReloadData);
    EventManager::OnEquipCarDone += Bind(this, [this](String carInstanceId) {
        const auto car = DataManagerStatic::GetCarDataById(carInstanceId);
        SetPaddingBottom(std::min(dynamicScrollView->Padding.Bottom, _basePaddingBottom + CalculateAddSize(car)));
    });
}

void GarageOwnerPanel::SetActive(bool isOn) {
    if (_popupGarageFilter) _popupGarageFilter->SetActive(false);
    CarListPanel::SetActive(isOn);
}

void GarageOwnerPanel::AnnounceView(CarGarageViewState state) {
    EventManager::OnGarageSelectChangeViewState.Raise(state);
}

void GarageOwnerPanel::WhenRowsMove() {
    EventManager::OnUpdateCarGarageSelectPostion.CallIfSet();
}

// The list.

void GarageOwnerPanel::InitCarOwnerPanel() {
    const auto owned = DataManagerStatic::CarDataOwnerList();
    if (owned.IsEmpty()) return Log::Error("Không lấy được carDataOwnerList");

    SetupData(owned);
    const auto request = std::exchange(garageSelectCarLayer->Data, nullptr);
    const bool isAsked = request && !request->CarInstanceId.IsNullOrEmpty();
    SelectCar(isAsked ? DataManagerStatic::GetCarDataById(request->CarInstanceId) : DataManagerStatic::CarDataEquip());
    OnInit.Raise();
    LastFilterData.reset();
}

void GarageOwnerPanel::FilterCar(GarageFilterData filterData) {
    const auto owned = DataManagerStatic::CarDataOwnerList();
    if (owned.IsEmpty()) return;

    SetupData(owned.Where([&](const Shared<CarData>& car) { return filterData.Accepts(*car); }));
    SelectCar(DataManagerStatic::CarDataEquip());
    LastFilterData = std::move(filterData);
}

void GarageOwnerPanel::ReloadData() {
    if (LastFilterData) return FilterCar(*LastFilterData);
    InitCarOwnerPanel();
}

void GarageOwnerPanel::SetupData(const List<Shared<CarData>>& cars) {
    // The special ones come first.
    const auto rank = [](CarCategory category) {
        return category == CarCategory::Special ? -1 : static_cast<int>(category);
    };
    std::map<int, List<Shared<CarData>>> groups;
    for (const auto& car : cars) {
        if (const auto design = ConfigData::GetCarById(car->Id)) groups[rank(design->Category)].Add(car);
    }

    auto rows = List<Row>::New();
    for (const auto& [order, group] : groups) {
        rows.Add(Heading(order < 0 ? CarCategory::Special : static_cast<CarCategory>(order)));
        const auto byModel = [](const Shared<CarData>& car) { return std::pair(car->Id, car->Quality); };
        for (const auto& car : group.OrderBy(byModel)) rows.Add(CarRow(car));
    }
    SetRows(rows);
}

GarageOwnerPanel::Row GarageOwnerPanel::GetCarGarageItemPlaceHolder(const String& carInstanceId) const {
    return dynamicScrollView->ElementPlaceHolders.Find([&](const Row& row) {
        const auto car = std::any_cast<Shared<CarData>>(&row->Data);
        return car && (*car)->InstanceID == carInstanceId;
    });
}

// The card.

float GarageOwnerPanel::CalculateAddSize(const Shared<CarData>& car) const {
    return car ? carGarageItemSelect->RoomBelow(*car) : 0;
}

float GarageOwnerPanel::PaddingFor(const Row& row, float addSize) const {
    const float endOfRows = ContentRect()->Height() - dynamicScrollView->Padding.Bottom;
    return _basePaddingBottom + (BottomOf(row) + addSize > endOfRows ? addSize : 0);
}

/// Where the row begins, or the heading right above it.
float GarageOwnerPanel::TopWithHeading(const Row& row) const {
    const auto rows = dynamicScrollView->ElementPlaceHolders;
    const auto above = rows[std::max(rows.IndexOf(row) - 1, 0)];
    return TopOf(above->Template == row->Template ? row : above);
}

/// At once, for a list that has just been filled.
void GarageOwnerPanel::SelectCar(const Shared<CarData>& car) {
    _changeSizeContent.Kill();
    Tweens::Kill(ContentRect());
    dynamicScrollView->Padding.Bottom = _basePaddingBottom;
    const auto row = car ? GetCarGarageItemPlaceHolder(car->InstanceID) : nullptr;
    if (row) dynamicScrollView->Padding.Bottom = PaddingFor(row, CalculateAddSize(car));
    dynamicScrollView->UpdatePosition();
    dynamicScrollView->JumpToPosition(row ? TopWithHeading(row) - dynamicScrollView->Padding.Top : 0);
    dynamicScrollView->UpdateScroll();

    carGarageItemSelect->GetObject()->SetActive(!!row);
    if (row) EventManager::OnSelectCarItemEquipped.Raise(car, row);
}

void GarageOwnerPanel::OnSelectCarGarageItem(Weak<CarGarageItem> item) {
    constexpr float GapAbove = 50;
    const auto car = item->CarData;
    const auto row = GetCarGarageItemPlaceHolder(car->InstanceID);
    if (!row) return;

    EventManager::OnSelectCarItemEquipped.Raise(car, row);
    const float addSize = CalculateAddSize(car);
    SetPaddingBottom(PaddingFor(row, addSize));

    const float y = ContentRect()->AnchoredPosition().y;
    const float endOfCard = BottomOf(row) + addSize + _basePaddingBottom;
    const float lowest = endOfCard - ViewportHeight();
    const float target = y < lowest ? lowest : std::min(y, std::max(TopOf(row) - GapAbove, 0.0f));
    Tweens::Kill(ContentRect());
    garageSelectCarLayer->ScrollRect()->StopMovement();
    if (target != y) Tweens::Value(y, target, _scrollDuration, Bind(ContentRect(), &RectTransform::SetAnchoredY));
}

void GarageOwnerPanel::UnSelectCarItem() {
    carGarageItemSelect->GetObject()->SetActive(false);
    SetPaddingBottom(_basePaddingBottom);
}

void GarageOwnerPanel::SetPaddingBottom(float bottom) {
    const auto apply = [this](float now) {
        dynamicScrollView->Padding.Bottom = now;
        dynamicScrollView->UpdatePosition();
    };
    _changeSizeContent.Kill();
    if (bottom == dynamicScrollView->Padding.Bottom) return;
    _changeSizeContent = Tweens::Value(dynamicScrollView->Padding.Bottom, bottom, _scrollDuration, Bind(this, apply));
}

// The filter.

Weak<PopupGarageFilter> GarageOwnerPanel::PopupGarageFilter() {
    if (!_popupGarageFilter) {
        _popupGarageFilter = Instantiate(popupGarageFilterPF, garageSelectCarLayer);
        _popupGarageFilter->SetGaragePanel(this);
    }
    return _popupGarageFilter;
}

void GarageOwnerPanel::OnOpenFilterGarage() {
    PopupGarageFilter()->SetActive(true);
    TrackOnCarScreen("ui_garage_ownedcar_filter", "ui_mainmenu_prerace_map{0}_stage{1}_changecar_filter", 0);
}

}  // namespace menu
