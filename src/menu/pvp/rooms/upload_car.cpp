/*
 * Keeps the matchmaking side up to date with the car the player drives. Every event bound in
 * WhenCreated starts UploadCarToMM, which waits a frame, builds the vehicle data once and hands
 * the same data to the client's own record, to their member in the current room and to the server.
 * The local copies change first, so the screen need not wait for an answer.
 */
#include "engine/core/describe.h"
#include "engine/scene/component.h"
#include "engine/tasks/wait.h"
#include "menu/layer.h"
#include "menu/shared/events/accessory_events.h"
#include "menu/shared/events/car_events.h"
#include "menu/stand/events.h"
#include "net/store/garage/own_vehicle_info.h"
#include "services/events/store_events.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/race/game_static.h"

namespace menu {
namespace {

/// The player's place in the room, which is absent outside one.
Shared<Client> OwnMember() {
    const auto room = MultiplayData::CurrentLobbyRoomData();
    if (!room) return nullptr;
    // A member may be of another kind than Client, so the cast is tested as well as the id.
    const auto isOwn = [](const Shared<ILobbyMember>& member) {
        return member.As<Client>() && member->Id == MultiplayEventManager::GetClientPeerId();
    };
    return room->Members().Find(isOwn).As<Client>();
}

Task<> UploadCarToMM() {
    if (GameStatic::Network() != GameMode::PvP || !MultiplayData::ClientData()) co_return;
    co_await NextFrame();
    // Read again, because the client data may have gone during the frame of waiting.
    const auto own = MultiplayData::ClientData();
    if (!own) co_return;

    const auto car = NetVehicleInfoSupport::GetNetVehicleInfo();
    own->ChangeCar(car);
    if (const auto member = OwnMember()) {
        member->ChangeCar(car);
        // Raised only after the member holds the new car, so that listeners who read the room find
        // it there. Outside a room this step falls away, but the server is still told.
        MultiplayEventManager::OnUpdateLobbyRoomData(MultiplayData::CurrentLobbyRoomData());
    }
    MultiplayEventManager::SendServer_OnClientChangeCar(car);
}

}  // namespace

/// Tells the matchmaking server, and with it the room, whenever the player's car or its look has changed.
class UpgradeCarUploadToMMServer : public Component {
public:
    DESCRIBED(UpgradeCarUploadToMMServer);

private:
    void WhenCreated() override {
        // The events have different signatures, so a fold over a parameter pack binds the one
        // handler to each of them. Two events in the same frame start two uploads.
        const auto follow = [this](auto&... changes) { ((changes += Bind(this, [] { UploadCarToMM(); })), ...); };
        follow(EventManager::OnEquipCarDone, EventManager::OnUpgradeCarSuccess, EventManager::OnBuyCarPackSuccess);
        follow(EventManager::OnEquipAccessorySuccessDone, EventManager::OnUnEquipAccessoryDone,
               EventManager::BuyAccessoryGuideDone, EventManager::OnUnEquipCustomizeItem);
        follow(EventManager::OnEquipDecalDone, EventManager::OnBuyDecalDone, EventManager::OnChangeCarSurfaceDone,
               EventManager::OnBuyCarSurfaceDone, EventManager::OnEquipRimSurfaceDone,
               EventManager::OnBuyRimSurfaceDone, EventManager::OnEquipGlassSurfaceDone,
               EventManager::OnBuyGlassSurfaceDone);
    }
};

DESCRIBE(UpgradeCarUploadToMMServer);

}  // namespace menu
