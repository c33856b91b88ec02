#pragma once

#include "data/records/matchmaking/net_vehicle_info.h"

namespace data {

/// What a participant shows of themselves.
struct NetProfileData {
    Shared<NetProfileData> Clone() const { return New<NetProfileData>(*this); }
    void Serialize(NetDataWriter& writer) const;
    void Deserialize(NetDataReader& reader);

    String Name{};
    std::uint8_t AvatarId{};
    std::uint8_t BorderId{};
    std::uint8_t RegionId{};
    int RankPoint{};
    std::uint8_t RankId{};  ///< From 1.
    std::uint8_t RankType{};
    std::uint8_t WinRankStreak{};
};

/// One participant of a PvP race, player or bot.
struct MatchParticipantData {
    /// The copy has its own profile, the same car, and a `TotalRaceFinished` of 0.
    Shared<MatchParticipantData> Clone() const;
    void Serialize(NetDataWriter& writer) const;
    void Deserialize(NetDataReader& reader);

    std::uint8_t NetWorkId{};  ///< The position among the room's members.
    Shared<NetProfileData> ProfileData{};
    Shared<NetVehicleInfo> VehicleData{};
    int TotalRaceFinished{};  ///< PvP races.
};

/// A member of a room: a `Client` or a `Bot`.
class ILobbyMember {
public:
    virtual ~ILobbyMember() = default;

    virtual Shared<ILobbyMember> Clone() const = 0;
    virtual void Serialize(NetDataWriter& writer) const = 0;
    virtual void Deserialize(NetDataReader& reader) = 0;

    int Id = 0;  ///< Given by the matchmaking server.
    Shared<MatchParticipantData> Data;
};

/// A human member of a room.
class Client final : public ILobbyMember {
public:
    Client() = default;
    /// Starts with an empty `Data`.
    explicit Client(String accountId);

    void ChangeCar(Shared<NetVehicleInfo> vehicleInfo) { Data->VehicleData = std::move(vehicleInfo); }
    void ChangeProfile(Shared<NetProfileData> profileData) { Data->ProfileData = std::move(profileData); }

    Shared<ILobbyMember> Clone() const override;
    void Serialize(NetDataWriter& writer) const override;
    void Deserialize(NetDataReader& reader) override;

    String AccountId;
};

/// A member of a room that the game drives.
class Bot final : public ILobbyMember {
public:
    Bot() = default;
    Bot(int id, Shared<MatchParticipantData> data);

    Shared<ILobbyMember> Clone() const override;
    void Serialize(NetDataWriter& writer) const override;
    void Deserialize(NetDataReader& reader) override;
};

}  // namespace data
