#pragma once

#include "engine/audio/audio_clip.h"
#include "engine/gui/input/pointer_event.h"
#include "engine/physics/physics.h"
#include "menu/showroom/data/slot.h"
#include "menu/showroom/picking/select_slot_ui.h"

namespace menu {

/// Finds the slot that the player taps in the hall, and decides what that opens. The panels listen to its events.
class ShowRoom_DetectSelectSlot : public Component, public IClickHandler {
public:
    DESCRIBED(ShowRoom_DetectSelectSlot);

    /// A tap on the view of the hall.
    void OnPointerClick(const PointerEvent& event) override;
    void HideSelectSlotPopup() { _showRoomSelectUI->HideSelectSlotUI(); }

    Event<Weak<IShowRoom_Slot>> OnGotoSelectCar;
    Event<Weak<IShowRoom_Slot>> OnViewCar;
    Event<Weak<IShowRoom_Slot>> OnGotoSettingSlots;

private:
    void WhenCreated() override;

    Weak<IShowRoom_Slot> SlotAt(Vector2 screenPoint) const;
    void OpenSlotHandle();
    void GotoSelectCarPanel();
    void OpenViewCarPanel();

    float _detectDistance = 300;
    LayerMask mask = LayerMask::All();
    Weak<ShowRoom_SelectSlotUI> _showRoomSelectUI;
    Weak<AudioClip> _clickSound;

    Weak<IShowRoom_Slot> _currentSelectSlot;
};

}  // namespace menu
