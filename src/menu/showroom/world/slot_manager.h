#pragma once

#include "engine/audio/audio_source.h"
#include "menu/showroom/world/slot.h"

namespace menu {

/// Owns the slots of the hall. Through the showroom's hub it puts cars on them and takes them off, tells the others
/// which slot is selected, and marks slots that have begun to earn or have paid.
class ShowRoom_SlotManager : public Component {
public:
    DESCRIBED(ShowRoom_SlotManager);

    void CreateSlots(const std::vector<Weak<ShowRoom_SlotPosition>>& positions);
    /// Gives each slot the id of its place.
    void ReloadSlotId();
    /// Hides them all.
    void ResetSlots();

    const std::vector<Weak<ShowRoom_Slot>>& Slots() const { return _showRoomSlots; }
    /// Absent for a slot of another floor.
    Weak<IShowRoom_Slot> GetSlot(int slotId) const;
    bool IsAnyCarOnShow() const;

    /// The instance id of the car on each slot, over all floors.
    Dictionary<int, String> EquipedSlotsDict;

    /// Raises the cars, all together. One that is called while another runs takes over.
    Task<> OpenSlotDoor();
    Task<> CloseSlotDoor();

private:
    void WhenCreated() override;
    void WhenEnabled() override { StartRoutine(FollowIncome()); }

    Routine FollowIncome();
    /// Shows each car's slot as its record is by now, whether its period has ended or a new one has begun.
    void ShowIncome();
    void SetCurrentSelectedSlot(int slotId);
    Task<> AddEquippedSlots(int slotId, Shared<CarData> carData, Action<bool> onCallBack);
    Task<> UnEquipedSlot(int slotId, Action<bool> onCallBack);
    void ClaimedSlot(List<int> slotIds);
    void ActiveSlots(List<int> slotIds);
    Task<bool> UnlockLevelSlot(int slotId);
    Task<> MoveCars(Tween (ShowRoom_SlotAnimation::*move)());

    Weak<ShowRoom_Slot> _slotTemplate;
    Weak<AudioSource> _liftSound;  ///< Once for all cars.

    std::vector<Weak<ShowRoom_SlotPosition>> _slotPositions;
    std::vector<Weak<ShowRoom_Slot>> _showRoomSlots;
    Weak<IShowRoom_Slot> _currentShowRoomSlot;
    int _currentSelectedSlotId = 0;
    Tween _sequence;
};

/// Marks whether cars earn, and whether there is something to collect.
void TellOfShowRoomSlots();

}  // namespace menu
