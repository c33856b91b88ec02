#pragma once

#include "engine/math/vector.h"
#include "race/basics/network_data.h"

namespace race {

// What a player who comes back must learn of the track. The numbers of these records overlap with those of the actions
// that a match server keeps, so the two never share a packet.

/// Of a pickup: the seconds until it comes back, or 0 and less when it is there.
struct RespawnSyncData : INetworkData {
    void Serialize(NetDataWriter& writer) const override { writer.Put(TimeCountDownRespawn); }
    void Deserialize(NetDataReader& reader) override { reader.Read(TimeCountDownRespawn); }

    float TimeCountDownRespawn = 0;
};

struct NitroNetworkSyncData : RespawnSyncData {
    std::uint8_t DataType() const override { return 3; }
};

struct ItemBoxNetworkSyncData : RespawnSyncData {
    std::uint8_t DataType() const override { return 4; }
};

/// A slick on the road.
struct OilSnapshotData : INetworkData {
    std::uint8_t DataType() const override { return 5; }
    void Serialize(NetDataWriter& writer) const override;
    void Deserialize(NetDataReader& reader) override;

    std::uint8_t OwnerId = 0;  ///< The network id of the car that has poured it.
    Quaternion Rotation{};
    Vector3 Position{};
    float Timer = 0;
};

}  // namespace race
