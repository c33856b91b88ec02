#include "menu/showroom/car_choice/car_item_select.h"

#include "data/records/api/api_list.h"
#include "data/records/showroom/showroom_income.h"
#include "data/rules/showroom/slots.h"
#include "engine/core/describe.h"
#include "menu/shared/events/bar_events.h"
#include "menu/showroom/data/showroom_data_manager.h"
#include "menu/showroom/events.h"
#include "menu/showroom/money/income_rewards.h"
#include "net/store/economy/rewards.h"
#include "net/store/social/showroom.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(ShowRoom_CarItemSelect, FIELD(equipButton), FIELD(unequipButton), FIELD(OnHideSelectCarPanel),
         FIELD(OnUnequipCar));

void ShowRoom_CarItemSelect::WhenCreated() {
    equipButton->OnClick += Bind(this, &ShowRoom_CarItemSelect::EquipHandle);
    unequipButton->OnClick += Bind(this, &ShowRoom_CarItemSelect::UnequipHandle);
}

void ShowRoom_CarItemSelect::OnSelect(Weak<ShowRoom_CarItemBase> cell) {
    GetObject()->SetActive(true);
    _currenSelectItem = cell;
    _carData = cell->CarData;
    ShowButtons();
    LateInFrame();
}

void ShowRoom_CarItemSelect::LateInFrame() {
    if (!_currenSelectItem) return;
    const auto cell = _currenSelectItem->GetRectTransform();
    GetRectTransform()->SetSize(cell->Size());
    GetTransform()->SetPosition(cell->TransformPoint(Vector3(cell->LocalRect().Center(), 0)));
}

std::optional<int> ShowRoom_CarItemSelect::GetSlotByItemId() const {
    for (const auto& [slotId, carInstanceId] : ShowRoomEventManager::GetEquipedSlots.CallIfSet()) {
        if (carInstanceId == _carData->InstanceID) return slotId;
    }
    return std::nullopt;
}

void ShowRoom_CarItemSelect::ShowButtons() {
    const bool isOnSlot = GetSlotByItemId().has_value();
    equipButton->GetObject()->SetActive(!isOnSlot);
    unequipButton->GetObject()->SetActive(isOnSlot);
}

void ShowRoom_CarItemSelect::TellOfChange() {
    ShowRoomEventManager::OnReloadSlotTab.CallIfSet();
    ShowRoomEventManager::OnReloadIncomeSlotPanel.Raise();
    if (const auto manager = ShowRoomDataManager::Instance()) manager->UpdateShowRoomPoint();
}

Task<> ShowRoom_CarItemSelect::EquipHandle() {
    if (GetSlotByItemId()) co_return;
    const int slotId = ShowRoomEventManager::GetCurrentSlotId();
    const auto car = _carData;
    const auto cover = New<ResponseCover>();  // It goes with the answer, and also if none ever comes.
    if (!co_await ClaimCurrentItemIncome(slotId) || !IsAlive()) co_return;

    const auto answer = [this, cover](bool isSuccess) {
        if (isSuccess) {
            ShowButtons();
            TellOfChange();
        }
        OnHideSelectCarPanel.Raise();
    };
    ShowRoomEventManager::EquipSlot.Raise(slotId, car, Bind(this, answer));
}

Task<> ShowRoom_CarItemSelect::UnequipHandle() {
    const auto slotId = GetSlotByItemId();
    if (!slotId) co_return;
    const auto cover = New<ResponseCover>();
    if (!co_await ClaimCurrentItemIncome(*slotId) || !IsAlive()) co_return;

    const auto answer = [this, cover](bool isSuccess) {
        if (isSuccess) {
            ShowButtons();
            TellOfChange();
            if (_currenSelectItem) _currenSelectItem->Init(_carData, ShowRoomSlotState::Unlocked);
        }
        OnUnequipCar.Raise();
    };
    ShowRoomEventManager::UnEquipSlot.Raise(*slotId, Bind(this, answer));
}

Task<bool> ShowRoom_CarItemSelect::ClaimCurrentItemIncome(int slotId) {
    const auto showRoom = ShowRoomDataManager::ShowRoomData();
    const auto slot = showRoom ? Rules::FindShowRoomSlot(*showRoom, slotId) : nullptr;
    if (!slot || slot->State != ShowRoomSlotState::Claimable) co_return true;

    const auto claim =
        co_await DataManagerStatic::ClaimShowRoomCoinIncome(New<ClaimShowRoomIncomeRequest>({List<int>{slotId}}));
    if (!claim) co_return false;
    DataManagerStatic::AddItemProcess(RewardsOfIncome(*claim->IncomeClaimed), false, ApiList::ClaimShowRoomCoinIncome,
                                      "null");
    EventManager::OnChangeTextMSR.Raise();
    co_return true;
}

}  // namespace menu
