#pragma once

#include "data/records/enums/lobby_enums.h"
#include "data/records/record.h"
#include "engine/net/net_data_reader.h"

namespace data {

/// `MultiPlayMode` in one byte; the two convert by value.
enum class NetMultiPlayMode : std::uint8_t { None, Classic, TimeCount, Elimination, Rocket, CheckPoint };

/// The settings of a room.
struct LobbySettingData {
    Shared<LobbySettingData> Clone() const { return New<LobbySettingData>(*this); }
    void Serialize(NetDataWriter& writer) const {
        writer.PutAll(Name, MaxVehicle, NumberOfLaps, MapId, RaceId, LayoutId, NetMultiPlayMode, IsPrivate);
    }
    void Deserialize(NetDataReader& reader) {
        reader.ReadAll(Name, MaxVehicle, NumberOfLaps, MapId, RaceId, LayoutId, NetMultiPlayMode, IsPrivate);
    }

    String Name{};
    std::uint8_t MaxVehicle{};  ///< Clients and bots together.
    std::uint8_t NumberOfLaps{};
    int MapId{};  ///< Below 1 leaves it to the server.
    int RaceId{};
    int LayoutId{};
    data::NetMultiPlayMode NetMultiPlayMode{};
    bool IsPrivate{};  ///< Hidden from the room list; joined by invitation.
};

/// What a ranked search asks for.
struct RankSettingInfo {
    void Serialize(NetDataWriter& writer) const { writer.PutAll(Mode, MapID, RaceID, LayoutID); }
    void Deserialize(NetDataReader& reader) { reader.ReadAll(Mode, MapID, RaceID, LayoutID); }

    MultiPlayMode Mode{};
    int MapID{};
    int RaceID{};
    int LayoutID{};
};

/// Where the match server of a race listens.
struct ConnectionInfo {
    void Serialize(NetDataWriter& writer) const { writer.PutAll(IpAddress, MirrorPort); }
    void Deserialize(NetDataReader& reader) { reader.ReadAll(IpAddress, MirrorPort); }

    String IpAddress{};
    std::uint16_t MirrorPort{};
};

/// How many take part in a match.
struct LobbyData {
    void Serialize(NetDataWriter& writer) const { writer.PutAll(ClientCount, BotCount); }
    void Deserialize(NetDataReader& reader) { reader.ReadAll(ClientCount, BotCount); }

    std::uint8_t ClientCount{};
    std::uint8_t BotCount{};
};

}  // namespace data
