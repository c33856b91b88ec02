#include "menu/showroom/floors/floor_bar.h"

#include "common/text/ui_text_content.h"
#include "data/config/showroom_queries.h"
#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/showroom/data/showroom_data_manager.h"
#include "menu/showroom/data/showroom_state.h"
#include "menu/showroom/events.h"

namespace menu {

DESCRIBE(ShowRoom_FloorItem, FIELD(_floorIndexText), FIELD(_unlockLevelText), FIELD(_backgroundImage),
         FIELD(_clickButton), FIELD(_alertIcon));
DESCRIBE(ShowRoom_ChangeFloorBar, FIELD(ExpandButtonGroup), FIELD(_currentFloorItem), FIELD(_itemPrefab),
         FIELD(_container));
DESCRIBE(ShowRoom_ChangeFloor, FIELD(_changeFloorButton), FIELD(_changeFloorBar), FIELD(_canvasGroup),
         FIELD(_showHideDuration), FIELD(_hidePosXOffset));

// The button of a floor.

void ShowRoom_FloorItem::WhenCreated() {
    _clickButton->OnClick += Bind(this, [this] {
        if (_data.State == FloorState::Unlock) OnSelect(this);
        if (_data.State == FloorState::Unlockable) ShowRoomEventManager::GotoUpgradeShop.Raise();
    });
}

void ShowRoom_FloorItem::Init(const FloorItemData& floorItemData) {
    constexpr float quiet = 0.5f;
    _data = floorItemData;
    const bool isMine = ShowRoomUtilities::IsMineShowRoom();
    _floorIndexText->SetText(Format(UITextContent::GetI2("ui_showroom_floor"), _data.Index + 1));
    _floorIndexText->SetAlpha(_data.State == FloorState::Locked ? quiet : 1);
    _unlockLevelText->SetText(Format(UITextContent::GetI2("ui_showroom_level"), _data.UnlockLevel + 1));
    _unlockLevelText->GetObject()->SetActive(_data.State != FloorState::Unlock && isMine);
    _backgroundImage->SetAlpha(_data.IsSelected ? 1 : quiet);
    _alertIcon->SetActive(_data.State == FloorState::Unlockable && isMine);
    GetObject()->SetActive(_data.State == FloorState::Unlock);
}

// The bar.

void ShowRoom_ChangeFloorBar::WhenCreated() {
    ItemPool = {_itemPrefab, _container};
    ShowRoomEventManager::OnReloadChangeFloorUI.Set(Bind(this, &ShowRoom_ChangeFloorBar::SetUp));
    // A loading builds the ground floor.
    ShowRoomEventManager::OnLoadingDataCompleted += Bind(this, [this] { _currentFloor = 0; });
}

void ShowRoom_ChangeFloorBar::WhenDestroyed() {
    ShowRoomEventManager::OnReloadChangeFloorUI.Clear();
}

Task<> ShowRoom_ChangeFloorBar::SetUp() {
    Init();
    ExpandButtonGroup->QuickContract();
    co_return;
}

void ShowRoom_ChangeFloorBar::Init() {
    _currentFloorItem->Init({_currentFloor, FloorState::Unlock, GetUnlockLevel(_currentFloor), true});
    ShowRoomEventManager::OnChangeFloor.Raise(_currentFloor);

    const bool isMine = ShowRoomUtilities::IsMineShowRoom();
    const auto showRoom = ShowRoomDataManager::ShowRoomData();
    const int upperFloors = isMine ? ConfigData::GetShowRoomTotalFloor() : showRoom ? showRoom->ShowRoomFloor : 0;

    std::vector<Weak<ExpandItem>> unlocked;
    ItemPool.BeginSetup();
    for (int floor = 0; floor <= upperFloors; ++floor) {
        if (floor == _currentFloor) continue;
        const auto item = ItemPool.Get();
        item->GetObject()->SetAsLastSibling();
        item->Init({floor, GetFloorState(floor), GetUnlockLevel(floor), false});
        item->OnSelect = Bind(this, &ShowRoom_ChangeFloorBar::OnSelected);
        if (item->Data().State == FloorState::Unlock) unlocked.push_back(item);
    }
    ItemPool.EndSetup();
    ExpandButtonGroup->Setup(std::move(unlocked));
}

FloorState ShowRoom_ChangeFloorBar::GetFloorState(int index) {
    const auto showRoom = ShowRoomDataManager::ShowRoomData();
    if (!showRoom) return FloorState::Locked;
    const int unlockLevel = GetUnlockLevel(index);
    if (showRoom->ShowRoomFloor >= index && showRoom->Level >= unlockLevel) return FloorState::Unlock;
    const bool isForSale = ConfigData::HaveShowRoomFloorUpgrade(showRoom) && showRoom->Level == unlockLevel;
    return isForSale ? FloorState::Unlockable : FloorState::Locked;
}

int ShowRoom_ChangeFloorBar::GetUnlockLevel(int index) {
    return index == 0 ? 0 : ConfigData::GetShowRoomConfig()->ShowRoomFloors[index - 1]->UnlockLevel;
}

void ShowRoom_ChangeFloorBar::OnSelected(Weak<ShowRoom_FloorItem> selectedItem) {
    _currentFloor = selectedItem->Data().Index;
    Init();
    ExpandButtonGroup->StartContract();
    ShowRoomEventManager::OnReloadFloor.CallIfSet(_currentFloor);
}

// The panel.

void ShowRoom_ChangeFloor::WhenCreated() {
    _changeFloorButton->OnClick += Bind(this, &ShowRoom_ChangeFloor::ShowHideBar);
}

void ShowRoom_ChangeFloor::ShowChangeFloorUI(bool isShow) {
    _isShowing = isShow;
    if (!isShow) _changeFloorBar->StartContract();
    _canvasGroup->SetBlocksTouches(isShow);
    _tween.Kill();
    _tween = Tweens::Sequence(this)
                 .Append(Tweens::Slide(RectTransform::Of(_canvasGroup), Along::X, isShow ? 0 : _hidePosXOffset,
                                       _showHideDuration))
                 .Join(Tweens::Fade(_canvasGroup, isShow ? 1.0f : 0.0f, _showHideDuration));
}

}  // namespace menu
