#pragma once

#include "data/records/player/player_data.h"
#include "menu/showroom/avatar/camera.h"
#include "menu/showroom/world/billboards.h"
#include "menu/showroom/world/clear_view.h"
#include "menu/showroom/world/elevator.h"
#include "menu/showroom/world/floor_manager.h"

namespace menu {

/// The hall: it shows the cars of the floor in view, each on its slot.
class ShowRoom_LevelManager : public Component {
public:
    DESCRIBED(ShowRoom_LevelManager);

    /// Puts the avatar and its camera where a visit begins.
    void Setup(Weak<ShowRoom_CharacterBaseController> characterController,
               Weak<ShowRoom_CameraBaseController> showRoomCamera);
    /// Shows the ground floor. A failure is logged, and the loading screen goes away.
    Task<> SetData(Shared<PlayerData> playerData, Shared<ShowRoomData> showRoomData, bool isMineShowRoom);
    /// Lowers the cars and raises those of the other floor. One that starts while another is under way takes over, and
    /// the earlier one is cancelled.
    Task<> ChangeFloor(int floor);
    Task<> ReloadCurrentFloor() { return ChangeFloor(_currentFloor); }

private:
    void WhenCreated() override;
    void WhenDisabled() override { cts.Cancel(); }

    /// One slot a frame. Ends when all cars stand.
    Task<> ShowSlots(CancellationToken token);
    Task<> ShowSlot(Weak<ShowRoom_Slot> slot, Shared<ShowRoomSlot> record);
    Task<> ShowFloor(int floor, CancellationToken token);

    Weak<ShowRoom_Elevator> _roomElevator;
    Weak<ShowRoom_BillBoardManager> _billBoardManager;
    Weak<ShowRoom_ClearView> _clearView;
    Weak<ShowRoom_SlotManager> _slotManager;
    Weak<ShowRoom_FloorManager> _floorManager;
    Weak<Transform> _spawnPoint;

    Shared<PlayerData> _owner;
    Shared<ShowRoomData> _showRoomData;
    Weak<ShowRoom_CharacterBaseController> _characterController;
    Weak<ShowRoom_CameraBaseController> _showRoomCamera;
    int _currentFloor = 0;
    bool _isMineShowRoom = false;
    CancellationSource cts;
};

}  // namespace menu
