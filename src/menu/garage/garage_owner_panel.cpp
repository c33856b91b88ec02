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
         FIELD(carGarageItemSelect), FIELD(noCarNote));

void GarageOwnerPanel::WhenCreated() {
    CarListPanel::WhenCreated();
    filterBtn->OnClick += Bind(this, &GarageOwnerPanel::OnOpenFilterGarage);
    unSelectButton->OnClick += Bind(this, &GarageOwnerPanel::UnSelectCarItem);

    EventManager::OnSelectCarGarageItem +=
        Bind(this, [this](Weak<CarGarageItem> item, bool) { OnSelectCarGarageItem(item); });
    EventManager::OnUnEquipCarSelectItem += Bind(this, &GarageOwnerPanel::UnSelectCarItem);
    EventManager::OnSellCarDone += Bind(this, [this](String) { ReloadData(); });
    EventManager::UpdateLocalDataDone += Bind(this, &GarageOwnerPanel::ReloadData);
    EventManager::OnEquipCarDone += Bind(this, [this](String carInstanceId) {
        const auto row = GetCarGarageItemPlaceHolder(carInstanceId);
        if (row && row == _selectedRow) MakeRoom(row);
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
    noCarNote->SetActive(rows.IsEmpty());
}

GarageOwnerPanel::Row GarageOwnerPanel::GetCarGarageItemPlaceHolder(const String& carInstanceId) const {
    return dynamicScrollView->ElementPlaceHolders.Find([&](const Row& row) {
        const auto car = std::any_cast<Shared<CarData>>(&row->Data);
        return car && (*car)->InstanceID == carInstanceId;
    });
}

// The card.

float GarageOwnerPanel::CalculateAddSize(const Row& row) const {
    return row ? carGarageItemSelect->RoomBelow(**std::any_cast<Shared<CarData>>(&row->Data)) : 0;
}

/// Where the row begins, or the heading right above it.
float GarageOwnerPanel::TopWithHeading(const Row& row) const {
    const auto rows = dynamicScrollView->ElementPlaceHolders;
    const auto above = rows[std::max(rows.IndexOf(row) - 1, 0)];
    return TopOf(above->Template == row->Template ? row : above);
}

/// Selects the car without any motion, in a list that has just been filled.
void GarageOwnerPanel::SelectCar(const Shared<CarData>& car) {
    _makingRoom.Kill();
    _selectedRow = car ? GetCarGarageItemPlaceHolder(car->InstanceID) : nullptr;
    if (_selectedRow) _selectedRow->RoomAfter = CalculateAddSize(_selectedRow);
    dynamicScrollView->UpdatePosition();
    dynamicScrollView->JumpToPosition(_selectedRow ? TopWithHeading(_selectedRow) - dynamicScrollView->Padding.Top : 0);
    dynamicScrollView->UpdateScroll();

    carGarageItemSelect->GetObject()->SetActive(!!_selectedRow);
    if (_selectedRow) EventManager::OnSelectCarItemEquipped.Raise(car, _selectedRow);
}

void GarageOwnerPanel::OnSelectCarGarageItem(Weak<CarGarageItem> item) {
    const auto row = GetCarGarageItemPlaceHolder(item->CarData->InstanceID);
    if (!row) return;
    EventManager::OnSelectCarItemEquipped.Raise(item->CarData, row);
    MakeRoom(row);
}

void GarageOwnerPanel::UnSelectCarItem() {
    carGarageItemSelect->GetObject()->SetActive(false);
    MakeRoom(nullptr);
}

/// Moves the rows apart for the card over `row`, which comes into view with it, and closes the gap below the last one.
void GarageOwnerPanel::MakeRoom(const Row& row) {
    constexpr float GapAbove = 50;
    const auto last = std::exchange(_selectedRow, row);
    const float gapOfLast = last ? last->RoomAfter : 0;
    const float gap = row ? row->RoomAfter : 0;
    const float room = CalculateAddSize(row);

    const float y = ContentRect()->AnchoredPosition().y;
    const float depth = row ? TopOf(row) - y : 0;
    const float lowest = row ? ViewportHeight() - dynamicScrollView->Padding.Bottom - row->Bound.y - room : 0;
    const float depthInView = std::max(std::min(depth, lowest), GapAbove);
    const auto move = [=, this](float share) {
        if (last) last->RoomAfter = Math::Lerp(gapOfLast, 0, share);
        if (row) row->RoomAfter = Math::Lerp(gap, room, share);
        dynamicScrollView->UpdatePosition();
        dynamicScrollView->JumpToPosition(row ? TopOf(row) - Math::Lerp(depth, depthInView, share) : y);
        dynamicScrollView->UpdateScroll();
        WhenRowsMove();
    };
    garageSelectCarLayer->ScrollRect()->StopMovement();
    _makingRoom.Kill();
    _makingRoom = Tweens::Value(0, 1, _scrollDuration, Bind(this, move));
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
