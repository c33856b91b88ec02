#pragma once

#include "engine/math/vector.h"
#include "engine/netplay/net_value.h"

namespace engine {

/// What a client needs to make its copy of an object. The values of the synchronised members follow.
struct SpawnMessage {
    void Serialize(NetDataWriter& writer) const {
        writer.PutAll(ClassCode, Position.x, Position.y, Position.z, Rotation.x, Rotation.y, Rotation.z, Rotation.w,
                      IsOwned, IsPlayer);
        NetValue::Put(writer, NetId);
    }
    void Deserialize(NetDataReader& reader) {
        reader.ReadAll(ClassCode, Position.x, Position.y, Position.z, Rotation.x, Rotation.y, Rotation.z, Rotation.w,
                       IsOwned, IsPlayer);
        NetValue::Read(reader, NetId);
    }

    std::uint16_t ClassCode = 0;  ///< The `NameCode` of the class.
    int NetId = 0;
    Vector3 Position{};
    Quaternion Rotation{};
    bool IsOwned = false;
    bool IsPlayer = false;  ///< It stands for the client that gets this.
};

}  // namespace engine
