/*
 * Writes and reads an oil record as a bare sequence of values. Both lists must keep the same order
 * and types.
 */
#include "race/snapshots/snapshot_records.h"

namespace race {

void OilSnapshotData::Serialize(NetDataWriter& writer) const {
    writer.PutAll(OwnerId, Rotation.x, Rotation.y, Rotation.z, Rotation.w, Position.x, Position.y, Position.z, Timer);
}

void OilSnapshotData::Deserialize(NetDataReader& reader) {
    reader.ReadAll(OwnerId, Rotation.x, Rotation.y, Rotation.z, Rotation.w, Position.x, Position.y, Position.z, Timer);
}

}  // namespace race
