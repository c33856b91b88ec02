/*
 * Turns the state of pickups into network records and back, and publishes the track's snapshot
 * objects for others to use. A record carries one number, the seconds until respawn, which
 * PickupSnapShot reads from and applies to the GameItem found on creation. The two concrete
 * classes differ in their record type and log texts. NetworkLayoutReference gathers the objects on
 * start and puts their list on the blackboard.
 */
#include "race/snapshots/pickup_snapshots.h"

#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/scene/scene.h"
#include "race/blackboard/game_world.h"
#include "race/items/pickups/game_item.h"
#include "race/snapshots/snapshot_records.h"

namespace race {

DESCRIBE(ItemBoxSnapShot);
DESCRIBE(NitroSnapShot);
DESCRIBE(NetworkLayoutReference, FIELD(_networkSyncTargetImplements).Optional());

namespace {

// The record types share the respawn field, so only the type, and with it the number sent as
// DataType, differs.
template <class Record>
Shared<INetworkData> MakeSnapshot(float seconds) {
    const auto record = New<Record>();
    record->TimeCountDownRespawn = seconds;
    return record;
}

}  // namespace

void PickupSnapShot::WhenCreated() {
    _item = Find<GameItem>();
}

float PickupSnapShot::SecondsUntilRespawn() const {
    // An active item reports 0 whatever its timer holds, since 0 is what the receiver reads as
    // present.
    return _item->Active() ? 0 : _item->Timer();
}

void PickupSnapShot::SetSecondsUntilRespawn(float seconds) {
    // Zero and less bring the item back at once. Otherwise it is first taken away, as it may still
    // be present on this device, and then its countdown starts: 3.5 hides it for 3.5 seconds.
    if (seconds <= 0) return _item->Respawn();
    _item->Die();
    _item->DelayedRespawn(seconds);
}

Shared<INetworkData> ItemBoxSnapShot::GetSnapShotData() const {
    return MakeSnapshot<ItemBoxNetworkSyncData>(SecondsUntilRespawn());
}

void ItemBoxSnapShot::ApplySnapShot(const Shared<INetworkData>& data) {
    // The cast gives null for a record of another type, and the return then leaves the item
    // untouched.
    const auto state = data.As<ItemBoxNetworkSyncData>();
    if (!state) return Log::Error("ItemBoxNetworkSync: ReconnectSync data is not ItemBoxNetworkSyncData");
    SetSecondsUntilRespawn(state->TimeCountDownRespawn);
    Log::Info("Đồng bộ item box {}", state->TimeCountDownRespawn);
}

Shared<INetworkData> NitroSnapShot::GetSnapShotData() const {
    return MakeSnapshot<NitroNetworkSyncData>(SecondsUntilRespawn());
}

void NitroSnapShot::ApplySnapShot(const Shared<INetworkData>& data) {
    const auto state = data.As<NitroNetworkSyncData>();
    if (!state) return Log::Error("NitroNetworkSync: ReconnectSync data is not NitroNetworkSyncData");
    SetSecondsUntilRespawn(state->TimeCountDownRespawn);
    Log::Info("Đã đồng bộ Nitro state với {}", state->TimeCountDownRespawn);
}

void NetworkLayoutReference::SetUp() {
    for (const auto& snapshot : Scenes::FindAll<IPersistentSnapShotObject>()) {
        // The interface has no way to reach its scene object, so the cast goes through Component.
        _networkSyncTargetImplements.push_back(snapshot.As<Component>()->GetObject());
    }
}

void NetworkLayoutReference::WhenStarted() {
    // The scene is searched only when content lists nothing. If that finds nothing either, the
    // blackboard value is left unset.
    if (_networkSyncTargetImplements.empty()) SetUp();
    if (_networkSyncTargetImplements.empty()) {
        return Log::Warning("Chưa bấm setup hoặc không có item nào trong layout!");
    }
    auto snapshots = List<Weak<IPersistentSnapShotObject>>::New();
    for (const auto& target : _networkSyncTargetImplements) {
        // A target without the interface still adds its null entry, so later objects keep their
        // index. Readers of the list must expect such gaps.
        snapshots.Add(target->Find<IPersistentSnapShotObject>());
        if (snapshots.Last()) continue;
        Log::Error("NetworkLayoutReference: {} - {}th object does not implement INetworkSyncTarget", Name(),
                   snapshots.Count() - 1);
    }
    GameWorld::Data().SetValue(BlackboardKeys::NetworkPersistentSnapShots, snapshots);
}

}  // namespace race
