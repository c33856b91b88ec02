#include "menu/showroom/world/slot_manager.h"

#include "data/rules/showroom/income.h"
#include "data/rules/showroom/slots.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"
#include "engine/tasks/wait.h"
#include "menu/showroom/data/showroom_data_manager.h"
#include "menu/showroom/data/showroom_notify.h"
#include "menu/showroom/events.h"
#include "net/store/social/showroom.h"
#include "services/events/loading_events.h"
#include "services/time/server_clock.h"

namespace menu {

DESCRIBE(ShowRoom_SlotManager, FIELD(_slotTemplate), FIELD(_liftSound));

void TellOfShowRoomSlots() {
    ShowRoomNotifyManager::Tell(ShowRoomNotifyEvent::AnyClaimableSlot, ShowRoomDataManager::IsAnyClaimableSlot());
    ShowRoomNotifyManager::Tell(ShowRoomNotifyEvent::AnyActivedSlot, ShowRoomDataManager::IsAnyActivedSlot());
}

void ShowRoom_SlotManager::WhenCreated() {
    using namespace ShowRoomEventManager;
    ClaimedLevelSlot.Set(Bind(this, &ShowRoom_SlotManager::ClaimedSlot));
    ActiveLevelSlot.Set(Bind(this, &ShowRoom_SlotManager::ActiveSlots));
    ShowRoomEventManager::UnlockLevelSlot.Set(Bind(this, &ShowRoom_SlotManager::UnlockLevelSlot));
    GetEquipedSlots.Set(Bind(this, [this] { return EquipedSlotsDict; }));
    GetCurrentSelectSlot.Set(Bind(this, [this] { return _currentShowRoomSlot; }));
    GetCurrentSlotId.Set(Bind(this, [this] { return _currentSelectedSlotId; }));
    SetCurrentSelectSlot += Bind(this, &ShowRoom_SlotManager::SetCurrentSelectedSlot);
    EquipSlot += Bind(this, &ShowRoom_SlotManager::AddEquippedSlots);
    UnEquipSlot += Bind(this, &ShowRoom_SlotManager::UnEquipedSlot);
}

Routine ShowRoom_SlotManager::FollowIncome() {
    while (true) {
        co_await WaitSeconds(1);
        ShowIncome();
    }
}

void ShowRoom_SlotManager::ShowIncome() {
    const auto showRoom = ShowRoomDataManager::ShowRoomData();
    if (!showRoom) return;

    const bool wasAnyClaimable = ShowRoomDataManager::IsAnyClaimableSlot();
    Rules::EndShowRoomPeriods(*showRoom, RequestResponeHandler::UtcNow());
    for (const auto& slot : _showRoomSlots) {
        if (!slot->IsActiveAndEnabled() || !slot->HasCarInSlot()) continue;
        const auto record = Rules::FindShowRoomSlot(*showRoom, slot->ID());
        if (record && record->State > ShowRoomSlotState::Unlocked && record->State != slot->SlotState())
            slot->SetSlotState(record->State);
    }
    if (ShowRoomDataManager::IsAnyClaimableSlot() != wasAnyClaimable) TellOfShowRoomSlots();
}

void ShowRoom_SlotManager::CreateSlots(const std::vector<Weak<ShowRoom_SlotPosition>>& positions) {
    _slotPositions = positions;
    for (const auto& position : positions) _showRoomSlots.push_back(Instantiate(_slotTemplate, position));
    ReloadSlotId();
}

void ShowRoom_SlotManager::ReloadSlotId() {
    for (std::size_t index = 0; index < _showRoomSlots.size(); ++index) {
        _showRoomSlots[index]->SetID(_slotPositions.at(index)->Index);
    }
}

void ShowRoom_SlotManager::ResetSlots() {
    for (const auto& slot : _showRoomSlots) slot->GetObject()->SetActive(false);
}

Weak<IShowRoom_Slot> ShowRoom_SlotManager::GetSlot(int slotId) const {
    for (const auto& slot : _showRoomSlots) {
        if (slot->ID() == slotId) return slot;
    }
    return nullptr;
}

bool ShowRoom_SlotManager::IsAnyCarOnShow() const {
    return std::ranges::any_of(_showRoomSlots,
                               [](const auto& slot) { return slot->SlotState() > ShowRoomSlotState::Unlocked; });
}

void ShowRoom_SlotManager::SetCurrentSelectedSlot(int slotId) {
    _currentSelectedSlotId = slotId;
    _currentShowRoomSlot = GetSlot(slotId);
}

Task<> ShowRoom_SlotManager::AddEquippedSlots(int slotId, Shared<CarData> carData, Action<bool> onCallBack) {
    if (EquipedSlotsDict.GetOrDefault(slotId) == carData->InstanceID) co_return onCallBack(false);

    const auto slot = GetSlot(slotId);
    const auto item = New<ShowRoomItemData>({.Type = ShowRoomItemType::Car, .InstanceId = carData->InstanceID});
    if (slot) {
        const auto place = slot->GetTransform();
        const auto rotation = place->Rotation();
        item->Positon = {place->Position().x, place->Position().y, place->Position().z};
        item->Rotation = {rotation.x, rotation.y, rotation.z};
    }
    EventManager::RequestCurrentTimeFromChatServer.CallIfSet();
    item->TimeStartShowOff = RequestResponeHandler::UtcNow();
    const auto record = New<ShowRoomSlot>({.Id = slotId, .State = ShowRoomSlotState::Equiped, .Data = item});

    const bool isDone = static_cast<bool>(co_await DataManagerStatic::SaveShowRoomItemData(record));
    if (!IsAlive()) co_return;
    if (isDone) EquipedSlotsDict.Set(slotId, carData->InstanceID);
    // The floor may have been changed meanwhile.
    if (isDone && slot && slot->ID() == slotId) {
        slot->SlotAnimation()->ResetCarContainerPos();
        try {
            co_await slot->SetSlotData(record, carData);
        } catch (...) {
            Log::Exception("Standing a car on its slot");
        }
    }
    onCallBack(isDone);
    TellOfShowRoomSlots();
}

Task<> ShowRoom_SlotManager::UnEquipedSlot(int slotId, Action<bool> onCallBack) {
    const auto request = New<CancelShowRoomSlotRequest>();
    request->CancelSlotIds.Add(slotId);
    const bool isDone = static_cast<bool>(co_await DataManagerStatic::CancelShowRoomSlot(request));
    if (!IsAlive()) co_return;
    if (isDone) {
        EquipedSlotsDict.Remove(slotId);
        if (const auto slot = GetSlot(slotId)) slot->ClearCarInSlot();
    }
    onCallBack(isDone);
    TellOfShowRoomSlots();
}

void ShowRoom_SlotManager::ClaimedSlot(List<int> slotIds) {
    for (const int id : slotIds) {
        const auto slot = EquipedSlotsDict.ContainsKey(id) ? GetSlot(id) : nullptr;
        if (slot) slot->ResetSlotLed();
    }
    ShowIncome();
}

void ShowRoom_SlotManager::ActiveSlots(List<int> slotIds) {
    ClaimedSlot(slotIds);
    TellOfShowRoomSlots();
}

Task<bool> ShowRoom_SlotManager::UnlockLevelSlot(int slotId) {
    const auto slot = GetSlot(slotId);
    if (!slot) co_return false;

    slot->GetObject()->SetActive(true);
    slot->SetSlotState(ShowRoomSlotState::Unlocked);
    slot->SetDefaultLed();
    ShowRoomDataManager::ShowRoomData()->ShowRoomCarSlots = DataManagerStatic::ShowRoomData()->ShowRoomCarSlots;
    co_return true;
}

Task<> ShowRoom_SlotManager::OpenSlotDoor() {
    return MoveCars(&ShowRoom_SlotAnimation::OnShowCar);
}

Task<> ShowRoom_SlotManager::CloseSlotDoor() {
    return MoveCars(&ShowRoom_SlotAnimation::OnHideCar);
}

Task<> ShowRoom_SlotManager::MoveCars(Tween (ShowRoom_SlotAnimation::*move)()) {
    _sequence.Kill();
    _sequence = Tweens::Sequence(this);
    for (const auto& slot : _showRoomSlots) {
        if (slot->SlotState() > ShowRoomSlotState::Unlocked) _sequence.Join(((*slot->SlotAnimation()).*move)());
    }
    if (IsAnyCarOnShow()) _liftSound->Play();
    co_await _sequence;
}

}  // namespace menu
