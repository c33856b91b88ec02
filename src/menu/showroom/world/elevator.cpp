#include "menu/showroom/world/elevator.h"

#include "engine/core/describe.h"
#include "menu/showroom/data/showroom_data_manager.h"
#include "menu/showroom/events.h"

namespace menu {

DESCRIBE(ShowRoom_Elevator, FIELD(areaCollider), FIELD(elevatorText), FIELD(_ledTrans), FIELD(OnPlayerEnter),
         FIELD(OnPlayerExit));

void ShowRoom_Elevator::WhenCreated() {
    SetElevatorText(0);
    ShowRoomEventManager::OnChangeFloor += Bind(this, &ShowRoom_Elevator::SetElevatorText);
}

void ShowRoom_Elevator::WhenStarted() {
    currentBounds = areaCollider->WorldBounds();
}

void ShowRoom_Elevator::SetElevatorText(int floorIndex) {
    elevatorText->SetText(std::to_string(floorIndex + 1));
    const auto showRoom = ShowRoomDataManager::ShowRoomData();
    _ledTrans->GetObject()->SetActive(showRoom && showRoom->ShowRoomFloor > 0);
}

void ShowRoom_Elevator::EachFrame() {
    if (!_playerTrans) return;
    const bool isInsideNow = currentBounds.Contains(_playerTrans->Position());
    if (std::exchange(isPlayerInside, isInsideNow) == isInsideNow) return;

    (isInsideNow ? OnPlayerEnter : OnPlayerExit).Raise();
}

}  // namespace menu
