#include "menu/showroom/picking/detect_select_slot.h"

#include "engine/core/describe.h"
#include "engine/render/camera.h"
#include "menu/showroom/data/showroom_data_manager.h"
#include "menu/showroom/events.h"
#include "services/analytics/analytics.h"
#include "services/sound/sound_manager.h"

namespace menu {

DESCRIBE(ShowRoom_DetectSelectSlot, FIELD(_detectDistance), FIELD(mask), FIELD(_showRoomSelectUI), FIELD(_clickSound),
         FIELD(OnGotoSelectCar), FIELD(OnViewCar), FIELD(OnGotoSettingSlots));

namespace {

void TrackSlot(std::string_view what, int slotId) {
    FirebaseManager::UILogEvent("ui_showroom", "ui_showroom_{0}_slot{1}", what, slotId);
}

}  // namespace

void ShowRoom_DetectSelectSlot::WhenCreated() {
    _showRoomSelectUI->SetUp(Bind(this,
                                  [this] {
                                      GotoSelectCarPanel();
                                      TrackSlot("changecar", _currentSelectSlot->ID());
                                  }),
                             Bind(this, [this] {
                                 OpenViewCarPanel();
                                 TrackSlot("infocar", _currentSelectSlot->ID());
                             }));
}

Weak<IShowRoom_Slot> ShowRoom_DetectSelectSlot::SlotAt(Vector2 screenPoint) const {
    const auto camera = Camera::Main();
    if (!camera) return nullptr;
    const auto hit = Physics::Raycast(camera->ScreenPointToRay(screenPoint), _detectDistance, {.Mask = mask});
    return hit ? hit->Collider->FindInParents<IShowRoom_Slot>() : nullptr;
}

void ShowRoom_DetectSelectSlot::OnPointerClick(const PointerEvent& event) {
    if (const auto sounds = SoundManager::Instance()) sounds->PlayOneShotFx(_clickSound);
    const auto slot = SlotAt(event.Position);
    if (!slot) return HideSelectSlotPopup();

    _currentSelectSlot = slot;
    ShowRoomEventManager::SetCurrentSelectSlot.Raise(slot->ID());
    ShowRoomEventManager::SetCurrentSettingSlot.Raise(slot->ID());
    if (slot->SlotState() != ShowRoomSlotState::Locked) {
        OpenSlotHandle();
    } else if (ShowRoomDataManager::IsAnyActivedSlot()) {
        OnGotoSettingSlots.Raise(slot);
    }
}

void ShowRoom_DetectSelectSlot::OpenSlotHandle() {
    const auto slot = _currentSelectSlot;
    const bool isMine = ShowRoomDataManager::IsMineShowRoom();
    if (!slot->HasCarInSlot()) {
        if (!isMine) return HideSelectSlotPopup();
        GotoSelectCarPanel();
        TrackSlot("selectcar", slot->ID());
    } else if (isMine) {
        _showRoomSelectUI->SetUIAtWorldPosition(slot);
    } else {
        OpenViewCarPanel();
    }
}

void ShowRoom_DetectSelectSlot::GotoSelectCarPanel() {
    OnGotoSelectCar.Raise(_currentSelectSlot);
    HideSelectSlotPopup();
}

void ShowRoom_DetectSelectSlot::OpenViewCarPanel() {
    OnViewCar.Raise(_currentSelectSlot);
    HideSelectSlotPopup();
}

}  // namespace menu
