#include "menu/showroom/car_choice/select_car_panel.h"

#include "data/config/car_queries.h"
#include "data/display/names.h"
#include "data/records/cars/car.h"
#include "engine/core/describe.h"
#include "menu/showroom/car_choice/car_item_select.h"
#include "menu/showroom/data/slot.h"
#include "menu/showroom/events.h"

namespace menu {

DESCRIBE(ShowRoom_CarGroup, FIELD(_typeText), FIELD(itemParent));
DESCRIBE(ShowRoom_SelectCarPanel, FIELD(_carItemScroller), FIELD(_containerTrans), FIELD(_carItemSelect),
         FIELD(_emptyAreaClick), FIELD(_noCarNote), FIELD(_groupPrefab), FIELD(_itemPrefab));

void ShowRoom_CarGroup::SetGroupType(CarCategory category) {
    _typeText->SetText(TUtilitis::GetCategoryTxt(category, true));
}

void ShowRoom_SelectCarPanel::WhenCreated() {
    ShowRoom_Panel::WhenCreated();
    _itemGroupPool = {_groupPrefab, _containerTrans};
    ItemPool = {_itemPrefab, _containerTrans};
    HideItemSelect();
    _emptyAreaClick->OnClick += Bind(this, &ShowRoom_SelectCarPanel::HideItemSelect);
    _carItemSelect->OnHideSelectCarPanel += Bind(this, &ShowRoom_SelectCarPanel::Hide);
}

void ShowRoom_SelectCarPanel::Show() {
    if (IsShowing()) return;
    ShowRoom_Panel::Show();
    Reload();
    if (const auto slot = ShowRoomEventManager::GetCurrentSelectSlot.CallIfSet()) SetCurrentSelectItem(slot->ID());
}

void ShowRoom_SelectCarPanel::Hide() {
    ShowRoom_Panel::Hide();
    ClearItemList();
}

void ShowRoom_SelectCarPanel::Reload() {
    if (!PanelData.PlayerData || !PanelData.ShowRoomData) return;
    ReloadCarByFilter(PanelData.PlayerData->CarDatas);
}

void ShowRoom_SelectCarPanel::ReloadCarByFilter(const List<Shared<CarData>>& cars) {
    HideItemSelect();
    std::map<CarCategory, List<Shared<CarData>>, std::greater<>> carByCategory;
    for (const auto& car : cars) {
        if (const auto design = ConfigData::GetCarById(car->Id)) carByCategory[design->Category].Add(car);
    }

    _itemGroupPool.BeginSetup();
    ItemPool.BeginSetup();
    for (const auto& [category, members] : carByCategory) {
        const auto group = _itemGroupPool.Get();
        group->SetGroupType(category);
        group->GetTransform()->GetObject()->SetAsLastSibling();
        for (const auto& car : members.OrderByDescending(&CarData::Quality)) {
            const auto item = ItemPool.Get(true, group->ItemParent());
            item->GetObject()->SetAsLastSibling();
            item->Init(car, GetCarItemState(car->InstanceID));
            item->OnSelect = Bind(_carItemSelect, &ShowRoom_CarItemSelect::OnSelect);
        }
    }
    ItemPool.EndSetup();
    _itemGroupPool.EndSetup();
    _noCarNote->GetObject()->SetActive(carByCategory.empty());
    _carItemScroller->SetDefaultScrollPosition();
}

ShowRoomSlotState ShowRoom_SelectCarPanel::GetCarItemState(const String& carInstanceId) const {
    const auto slot = PanelData.ShowRoomData->ShowRoomCarSlots.Find(
        [&](const auto& other) { return other->Id >= 0 && other->Data && other->Data->InstanceId == carInstanceId; });
    return slot && slot->State > ShowRoomSlotState::Unlocked ? slot->State : ShowRoomSlotState::Locked;
}

void ShowRoom_SelectCarPanel::SetCurrentSelectItem(int slotId) {
    const auto carInstanceId = ShowRoomEventManager::GetEquipedSlots.CallIfSet().GetOrDefault(slotId);
    const auto item =
        ItemPool.Data().Find([&](const auto& other) { return other->CarData->InstanceID == carInstanceId; });
    if (!item) return;
    _carItemSelect->OnSelect(item);
    _carItemScroller->ScrollToTarget(item->GetRectTransform());
}

void ShowRoom_SelectCarPanel::HideItemSelect() {
    _carItemSelect->GetObject()->SetActive(false);
}

void ShowRoom_SelectCarPanel::ClearItemList() {
    HideItemSelect();
    ItemPool.ReleasePool();
    _itemGroupPool.ReleasePool();
}

}  // namespace menu
