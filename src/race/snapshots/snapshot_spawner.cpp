/*
 * Recreates objects from snapshot records by looking up a spawner under each record's runtime
 * type. WhenStarted fills that table, so records passed in earlier are only reported as unknown. A
 * new kind of record needs its own spawner and an entry there.
 */
#include "race/snapshots/snapshot_spawner.h"

#include "common/pools/pool.h"
#include "engine/core/describe.h"
#include "engine/core/log.h"
#include "engine/core/type_name.h"
#include "engine/scene/transform.h"
#include "race/blackboard/game_world.h"
#include "race/items/field/oil_slick.h"
#include "race/snapshots/snapshot_records.h"

namespace race {

DESCRIBE(SnapshotSpawner, FIELD(_oilPuddle));

void OilSnapshotSpawner::SpawnSnapshot(const INetworkData& record) {
    // The lookup by type guarantees this cast; a record of another type would throw.
    const auto& oil = dynamic_cast<const OilSnapshotData&>(record);
    // The owner's id serves as an index into the stored vehicles, so that list must be filled
    // first.
    const auto owner = GameWorldBlackboard::GetStoredVehicleList()[oil.OwnerId];
    const auto slick = Pool::GetFromPool(_original);
    slick->GetTransform()->SetPositionAndRotation(oil.Position, oil.Rotation);
    slick->Deploy(owner);
}

void SnapshotSpawner::WhenStarted() {
    _factory[typeid(OilSnapshotData)] = std::make_unique<OilSnapshotSpawner>(_oilPuddle);
}

void SnapshotSpawner::SpawnSnapshot(const List<Shared<INetworkData>>& records) {
    for (const auto& record : records) {
        const auto& data = *record;
        // Typeid sees the derived type because data refers to a polymorphic object. Records must
        // not be null.
        const auto spawner = _factory.find(typeid(data));
        if (spawner != _factory.end()) {
            spawner->second->SpawnSnapshot(data);
        } else {
            Log::Error("SnapshotSpawner: No factory for {}", TypeName(typeid(data)));
        }
    }
}

}  // namespace race
