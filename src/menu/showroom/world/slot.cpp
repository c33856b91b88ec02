#include "menu/showroom/world/slot.h"

#include "engine/core/describe.h"
#include "menu/showroom/data/showroom_data_manager.h"
#include "net/store/garage/accessories.h"

namespace menu {

DESCRIBE(ShowRoom_SlotPosition, FIELD(Index));
DESCRIBE(ShowRoom_Slot, FIELD(_slotStates), FIELD(_slotLed), FIELD(_carSlotSetup), FIELD(_plusSign),
         FIELD(_carContainer), FIELD(_slotAnimation), FIELD(_billBoardObjects));

void ShowRoom_Slot::SetMineShowRoom(bool isMineShowRoom, Shared<ShowRoomlevel> showRoomlevel) {
    _isMineShowRoom = isMineShowRoom;
    _showRoomlevel = showRoomlevel;
}

void ShowRoom_Slot::SetActiveLockSign() {
    _slotStates.front()->SetActive(_isMineShowRoom);
}

void ShowRoom_Slot::SetSlotState(ShowRoomSlotState state) {
    _slotState = state;
    const bool hasCar = state > ShowRoomSlotState::Unlocked;
    if (!hasCar) _carData = nullptr;

    _slotLed->GetObject()->SetActive(state != ShowRoomSlotState::Locked);
    _plusSign->SetActive(state == ShowRoomSlotState::Unlocked && _isMineShowRoom);
    _carContainer->GetObject()->SetActive(hasCar);
    for (std::size_t index = 0; index < _slotStates.size(); ++index) {
        _slotStates[index]->SetActive(static_cast<std::size_t>(state) == index + 1);
    }
}

Task<> ShowRoom_Slot::SetSlotData(Shared<ShowRoomSlot> slotData, Shared<data::CarData> carData) {
    _id = slotData->Id;
    _slotState = slotData->State;
    if (!slotData->Data) co_return;

    _carData = carData;
    _slotLed->SetLedState(slotData, carData, _showRoomlevel);
    SetSlotState(_slotState);
    const auto owner = ShowRoomDataManager::PlayerData();
    co_await _carSlotSetup->SetupCar(carData, PartsOfCar(), owner ? owner->NickName : String());
}

ShowRoom_CarSlotSetup::EquippedParts ShowRoom_Slot::PartsOfCar() const {
    if (_isMineShowRoom) return DataManagerStatic::GetAccessoryDataEquipByCar(_carData->InstanceID);

    ShowRoom_CarSlotSetup::EquippedParts parts;
    for (const auto& accessory : _otherAccessoryData) parts.Set(accessory->Type, accessory);
    return parts;
}

void ShowRoom_Slot::ClearCarInSlot() {
    _carSlotSetup->ClearCar();
    SetDefaultLed();
    SetSlotState(ShowRoomSlotState::Unlocked);
}

}  // namespace menu
