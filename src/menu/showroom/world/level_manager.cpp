#include "menu/showroom/world/level_manager.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/math/rotation.h"
#include "engine/tasks/wait.h"
#include "menu/loading/open.h"
#include "menu/showroom/data/showroom_data_manager.h"
#include "menu/showroom/events.h"

namespace menu {

DESCRIBE(ShowRoom_LevelManager, FIELD(_roomElevator), FIELD(_billBoardManager), FIELD(_clearView), FIELD(_slotManager),
         FIELD(_floorManager), FIELD(_spawnPoint));

namespace {

constexpr float LongestSetupSeconds = 15;

}  // namespace

void ShowRoom_LevelManager::WhenCreated() {
    ShowRoomEventManager::OnReloadFloor.Set(Bind(this, &ShowRoom_LevelManager::ChangeFloor));
}

void ShowRoom_LevelManager::Setup(Weak<ShowRoom_CharacterBaseController> characterController,
                                  Weak<ShowRoom_CameraBaseController> showRoomCamera) {
    _characterController = characterController;
    _showRoomCamera = showRoomCamera;
    for (const auto& transform : {characterController->GetTransform(), showRoomCamera->GetTransform()}) {
        transform->SetPositionAndRotation(_spawnPoint->Position(), _spawnPoint->Rotation());
    }
    if (const auto model = characterController->CharacterModel) {
        model->GetTransform()->SetLocalPosition(Vectors::Zero);
        model->GetTransform()->SetLocalRotation(NoRotation);
    }
    showRoomCamera->SetDefaultAngle();
}

Task<> ShowRoom_LevelManager::SetData(Shared<PlayerData> playerData, Shared<ShowRoomData> showRoomData,
                                      bool isMineShowRoom) {
    if (!playerData || !showRoomData) co_return;

    _owner = playerData;
    _showRoomData = showRoomData;
    _isMineShowRoom = isMineShowRoom;
    _currentFloor = 0;
    try {
        _floorManager->Setup();
        co_await ShowSlots(cts.Restart());
    } catch (...) {
        Log::Exception("Showing a showroom's cars");
        FadeLoadingScene();
    }
}

Task<> ShowRoom_LevelManager::ChangeFloor(int floor) {
    const auto token = cts.Restart();
    if (!_showRoomData) co_return;
    try {
        co_await ShowFloor(floor, token);
    } catch (...) {
        FadeLoadingScene();
        throw;
    }
}

Task<> ShowRoom_LevelManager::ShowFloor(int floor, CancellationToken token) {
    if (_slotManager->IsAnyCarOnShow()) co_await _slotManager->CloseSlotDoor();
    token.ThrowIfCancelled();
    _floorManager->ReloadFloor(floor);
    _currentFloor = floor;
    for (const auto& slot : _slotManager->Slots()) slot->SlotAnimation()->WaitBelow();
    co_await ShowSlots(token);
    co_await _slotManager->OpenSlotDoor();
}

Task<> ShowRoom_LevelManager::ShowSlots(CancellationToken token) {
    _slotManager->ResetSlots();
    const auto level = ShowRoomDataManager::LevelConfig();
    if (!level) co_return;

    const auto& records = _showRoomData->ShowRoomCarSlots;
    _slotManager->EquipedSlotsDict.Clear();
    for (const auto& record : records) {
        if (record->Data && record->State > ShowRoomSlotState::Unlocked)
            _slotManager->EquipedSlotsDict.Set(record->Id, record->Data->InstanceId);
    }
    std::vector<Task<>> cars;
    for (const auto& slot : _slotManager->Slots()) {
        _billBoardManager->AddBillBoardObject(slot->BillBoardObjects());
        slot->SetMineShowRoom(_isMineShowRoom, level);
        slot->GetObject()->SetActive(true);
        cars.push_back(ShowSlot(slot, records.Find([&](const auto& record) { return record->Id == slot->ID(); })));
        co_await NextFrame(token);
    }
    // A car that fails has said so itself, and the others stand all the same.
    const auto areDone = [cars] { return std::ranges::all_of(cars, &Task<>::IsDone); };
    co_await WaitUntil(areDone, token).OrAfter(LongestSetupSeconds);

    TellOfShowRoomSlots();
    _billBoardManager->SetTarget(_showRoomCamera->MyTrans);
    if (const auto model = _characterController->CharacterModel) {
        _roomElevator->SetPlayer(model->GetTransform());
        _clearView->SetPlayer(model->GetTransform());
    }
}

Task<> ShowRoom_LevelManager::ShowSlot(Weak<ShowRoom_Slot> slot, Shared<ShowRoomSlot> record) {
    if (!record || record->State <= ShowRoomSlotState::Locked) {
        slot->ClearCarInSlot();
        slot->SetSlotState(ShowRoomSlotState::Locked);
        slot->SetActiveLockSign();
        co_return;
    }
    const auto stands = [&](const auto& car) { return record->Data && car->InstanceID == record->Data->InstanceId; };
    const auto car = _owner->CarDatas.Find(stands);
    if (!car) {
        // The owner no longer has it.
        if (record->Data) record->State = ShowRoomSlotState::Unlocked;
        co_return slot->ClearCarInSlot();
    }
    if (!_isMineShowRoom) {
        const auto isWorn = [&](const auto& part) { return part->carDataEquipId == car->InstanceID; };
        slot->SetOtherAccessoryData(_owner->AccessoryDatas.Where(isWorn));
    }
    co_await slot->SetSlotData(record, car);
}

}  // namespace menu
