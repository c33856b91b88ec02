#include "menu/showroom/accessories/accessory_selection.h"

#include "engine/core/describe.h"
#include "menu/showroom/events.h"

namespace menu {

DESCRIBE(ShowRoom_AccessoryItemSelect, FIELD(infoButtons));
DESCRIBE(PopupAccessoryDataInfo, FIELD(_sheet), FIELD(btnBack));
DESCRIBE(ShowRoomCarAccessories, FIELD(_itemPrefab), FIELD(_container), FIELD(_selection), FIELD(_emptyNote));

void ShowRoom_AccessoryItemSelect::WhenCreated() {
    ShowRoomEventManager::OnSelectAccessoryItem +=
        Bind(this, &ShowRoom_AccessoryItemSelect::OnSelectShowRoomAccessoryItem);
    for (const auto& button : infoButtons)
        button->OnClick += Bind(this, &ShowRoom_AccessoryItemSelect::InfoButtonClick);
}

void ShowRoom_AccessoryItemSelect::OnSelectShowRoomAccessoryItem(Weak<ShowRoom_AccessoryItem> item) {
    _data = item;
    GetObject()->SetActive(true);
    LateInFrame();
}

void ShowRoom_AccessoryItemSelect::LateInFrame() {
    if (_data) GetTransform()->SetPosition(_data->GetTransform()->Position());
}

void ShowRoom_AccessoryItemSelect::InfoButtonClick() {
    ShowRoomEventManager::OnShowAccessoryInfo.Raise(_data);
}

void PopupAccessoryDataInfo::WhenCreated() {
    btnBack->OnClick += Bind(this, [this] { GetObject()->SetActive(false); });
    ShowRoomEventManager::OnShowAccessoryInfo += Bind(this, &PopupAccessoryDataInfo::Setup);
    GetObject()->SetActive(false);
}

void PopupAccessoryDataInfo::Setup(Weak<ShowRoom_AccessoryItem> item) {
    GetObject()->SetActive(true);
    _sheet->LoadAccessoryData(item->AccessoryData);
}

void ShowRoomCarAccessories::WhenCreated() {
    _items = {_itemPrefab, _container};
}

void ShowRoomCarAccessories::SetupData(const List<Shared<AccessoryData>>& accessories) {
    _selection->GetObject()->SetActive(false);
    _emptyNote->SetActive(accessories.IsEmpty());
    _items.BeginSetup();
    for (const auto& accessory : accessories) _items.Get()->SetupData(accessory);
    _items.EndSetup();
}

}  // namespace menu
