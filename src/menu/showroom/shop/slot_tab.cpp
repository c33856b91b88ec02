#include "menu/showroom/shop/slot_tab.h"

#include "common/text/ui_text_content.h"
#include "data/config/showroom_queries.h"
#include "data/rules/showroom/slots.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/text/strings.h"
#include "menu/shared/prices/checkout.h"
#include "menu/showroom/events.h"
#include "net/store/player.h"
#include "net/store/social/showroom.h"
#include "ui/popups/popup_feedback.h"

namespace menu {

using SlotState = ShowRoom_SettingSlot::SettingSlotState;

DESCRIBE_ENUM(ShowRoom_SettingSlot::SettingSlotState, Locked, Unlockable, Unequpiped, Actived);
DESCRIBE(ShowRoom_SettingSlot::SettingSlotStateUI, FIELD(state), FIELD(statePanel));
DESCRIBE(ShowRoom_SettingSlot, FIELD(_unlockButton), FIELD(_priceTxt), FIELD(_slotNumber), FIELD(_stateUIs),
         FIELD(_unlockAtLevelText));
DESCRIBE(ShowRoom_SlotTab, FIELD(_itemScroller), FIELD(_presentCarTxt), FIELD(_slotContainer), FIELD(_slotPrefab));

// A slot.

void ShowRoom_SettingSlot::WhenCreated() {
    ShowRoom_CarItemBase::WhenCreated();
    _unlockButton->OnClick += Bind(this, [this] { UnlockSlot(); });
}

void ShowRoom_SettingSlot::OnClick() {
    ShowRoomEventManager::SetCurrentSelectSlot.Raise(SlotId);
    ShowRoom_CarItemBase::OnClick();
}

void ShowRoom_SettingSlot::SetSlotLevelData(SettingSlotLevelData levelData) {
    _settingSlotLevelData = levelData;
    _unlockAtLevelText->SetText(Format(UITextContent::GetI2("ui_showroom_unlock_at_next_level"), levelData.Level + 1));
    _priceTxt->SetText(ToText(levelData.Price, "N0"));
}

void ShowRoom_SettingSlot::SetStatePanel(SettingSlotState state) {
    UIState = state;
    for (const auto& look : _stateUIs) look.statePanel->SetActive(look.state == state);
    _slotNumber->SetText(state == SettingSlotState::Actived ? "" : ToText(SlotId + 1));
    _clickButton->SetInteractable(state == SlotState::Unequpiped || state == SlotState::Actived);
}

Task<> ShowRoom_SettingSlot::UnlockSlot() {
    const auto request = New<UnlockSlotRequest>({SlotId});
    const auto reply = co_await CheckOut({.Costs = {{CurrencyId::ShowroomMoney, _settingSlotLevelData.Price}}},
                                         [=] { return DataManagerStatic::UnlockShowRoomSlot(request); });
    if (!reply || !IsAlive()) co_return;

    SetStatePanel(SlotState::Unequpiped);
    PopupFeedbackHelper::ShowPopupFeedback(Strings::ToUpper(UITextContent::GetI2("ui_showroom_unlock_slot")));
    OnUnlockSlot(SlotId);
    co_await ShowRoomEventManager::UnlockLevelSlot.CallIfSet(SlotId);
}

// The tab.

void ShowRoom_SlotTab::WhenCreated() {
    ItemPool = {_slotPrefab, _slotContainer};
    ShowRoomEventManager::OnReloadSlotTab.Set(Bind(this, &ShowRoom_SlotTab::Reload));
    ShowRoomEventManager::SetCurrentSettingSlot += Bind(this, &ShowRoom_SlotTab::SetCurrentSlot);
}

void ShowRoom_SlotTab::WhenDestroyed() {
    ShowRoomEventManager::OnReloadSlotTab.Clear();
}

void ShowRoom_SlotTab::Reload() {
    ShowRoomData = DataManagerStatic::ShowRoomData();
    if (!ShowRoomData || !IsActiveAndEnabled()) return;

    const auto levels = ConfigData::GetShowRoomConfig()->ShowRoomlevels;
    const int ownedSlots = ConfigData::GetShowRoomLevelConfig(ShowRoomData->Level)->MaxSlot;
    ItemPool.BeginSetup();
    for (int slotId = 0; slotId < levels.Last()->MaxSlot; ++slotId) {
        const auto cell = ItemPool.Get();
        cell->GetObject()->SetAsLastSibling();
        cell->SlotId = slotId;
        cell->OnSelect = [](Weak<ShowRoom_CarItemBase> chosen) {
            ShowRoomEventManager::OpenSelectCarPanel.CallIfSet(chosen);
        };
        cell->OnUnlockSlot = Bind(this, &ShowRoom_SlotTab::ShowUnlockSlotCount);
        const int level = Rules::LevelOfShowRoomSlot(slotId);
        cell->SetSlotLevelData({level, levels[level]->UnlockSlotPrice});
        SetState(*cell, ownedSlots);
    }
    ItemPool.EndSetup();
    ShowUnlockSlotCount();
    _itemScroller->SetDefaultScrollPosition();
    ScrollToCurrentSlot();
}

void ShowRoom_SlotTab::SetState(ShowRoom_SettingSlot& cell, int ownedSlots) const {
    if (cell.SlotId >= ownedSlots) return cell.SetStatePanel(SlotState::Locked);

    const auto record =
        ShowRoomData->ShowRoomCarSlots.Find([&](const auto& other) { return other->Id == cell.SlotId; });
    if (!record || record->State == ShowRoomSlotState::Locked) return cell.SetStatePanel(SlotState::Unlockable);

    const auto car = DataManagerStatic::PlayerData()->CarDatas.Find(
        [&](const auto& other) { return record->Data && other->InstanceID == record->Data->InstanceId; });
    if (!car || record->State == ShowRoomSlotState::Unlocked) return cell.SetStatePanel(SlotState::Unequpiped);
    cell.SetStatePanel(SlotState::Actived);
    cell.Init(car, record->State);
}

void ShowRoom_SlotTab::ShowUnlockSlotCount() {
    const int unlocked =
        ShowRoomData->ShowRoomCarSlots
            .Where([](const auto& slot) { return slot->Id >= 0 && slot->State > ShowRoomSlotState::Locked; })
            .Count();
    _presentCarTxt->SetText(
        Format("{0} / {1}", unlocked, ConfigData::GetShowRoomLevelConfig(ShowRoomData->Level)->MaxSlot));
}

void ShowRoom_SlotTab::ScrollToCurrentSlot() {
    if (!_currentSelectSlotId) return;
    const auto cell = ItemPool.Data().Find([&](const auto& other) { return other->SlotId == *_currentSelectSlotId; });
    if (!cell || cell->UIState != SlotState::Unlockable) return;
    _itemScroller->ScrollToTarget(cell->GetRectTransform());
    _currentSelectSlotId.reset();
}

}  // namespace menu
