#include "race/session/modes/tool_object.h"

#include "common/events/channels.h"
#include "engine/core/describe.h"
#include "race/session/game_manager_blackboard.h"
#include "race/vehicle/base_car_controller.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(ToolObject, FIELD(DebugAttachment).Optional(), METHOD(GetThroughTimeGate), METHOD(GiveBonusTimeItem),
         METHOD(GiveMisteryBox), METHOD(AddDebugAttachment));
DESCRIBE(ToolObjectSpecifically, FIELD(_idItem), FIELD(_level), METHOD(GiveSpecificallyBox));

void ToolObject::GetThroughTimeGate(Weak<BaseCarController> vehicle) {
    const auto master = GameManagerBlackboard::GetGameMaster();
    if (master->HasEnded()) return;  // A car that is out of time may still roll through.

    vehicle->OnPassesACheckPoint.Raise(master->CurrentCheckPointIndex);
    if (vehicle->IsPlayerCar) ChannelCenter::Invoke(Channels::OnPlayerPassesTimeGate);
}

void ToolObject::GiveBonusTimeItem(Weak<BaseCarController> vehicle) {
    vehicle->OnGetClockItem.Raise();
    if (vehicle->IsPlayerCar) ChannelCenter::Invoke(Channels::OnPlayerCollectBonusTimeItem);
}

void ToolObject::GiveMisteryBox(Weak<BaseCarController> vehicle) {
    if (GameStatic::Network() == GameMode::PvP) return vehicle->OnHeraldReceiveMisteryBox.Raise();
    vehicle->OnReceiveMisteryBox.Raise();
}

void ToolObject::AddDebugAttachment() {
    for (const auto& car : GameWorldBlackboard::GetVehicleList()) {
        if (!car->IsPlayerCar) DebugAttachment->AttachInstance(car);
    }
}

void ToolObjectSpecifically::GiveSpecificallyBox(Weak<BaseCarController> vehicle) {
    if (GameStatic::Network() == GameMode::PvP) return vehicle->OnHeraldReceiveMisteryBox.Raise();
    vehicle->OnReceiveSpecificallyBox.Raise(New<Ability>(_idItem, _level));
}

}  // namespace race
