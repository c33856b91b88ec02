/*
 * Writes, reads and copies the members of a room. A member passes on its own ids and then its
 * participant data, which in turn takes in the profile and the car. The fields go as a bare
 * sequence without numbers, so each reading list must keep the order of its writing list.
 */
#include "data/records/matchmaking/participant.h"

#include <utility>

namespace data {

void NetProfileData::Serialize(NetDataWriter& writer) const {
    writer.PutAll(Name, AvatarId, BorderId, RegionId, RankPoint, RankId, RankType, WinRankStreak);
}

void NetProfileData::Deserialize(NetDataReader& reader) {
    reader.ReadAll(Name, AvatarId, BorderId, RegionId, RankPoint, RankId, RankType, WinRankStreak);
}

Shared<MatchParticipantData> MatchParticipantData::Clone() const {
    // A null profile stays null in the copy; the car is shared, not cloned.
    return New<MatchParticipantData>({.NetWorkId = NetWorkId,
                                      .ProfileData = ProfileData ? ProfileData->Clone() : nullptr,
                                      .VehicleData = VehicleData});
}

void MatchParticipantData::Serialize(NetDataWriter& writer) const {
    writer.PutAll(NetWorkId, ProfileData, VehicleData, TotalRaceFinished);
}

void MatchParticipantData::Deserialize(NetDataReader& reader) {
    reader.ReadAll(NetWorkId, ProfileData, VehicleData, TotalRaceFinished);
}

Client::Client(String accountId) : AccountId(std::move(accountId)) {
    Data = New<MatchParticipantData>();
}

Shared<ILobbyMember> Client::Clone() const {
    const auto copy = New<Client>(*this);
    // Copying the client copied only the pointer, so both would share one `Data` until this step.
    if (Data) copy->Data = Data->Clone();
    return copy;
}

void Client::Serialize(NetDataWriter& writer) const {
    writer.PutAll(Id, AccountId, Data);
}

void Client::Deserialize(NetDataReader& reader) {
    reader.ReadAll(Id, AccountId, Data);
}

Bot::Bot(int id, Shared<MatchParticipantData> data) {
    Id = id;
    Data = std::move(data);
}

Shared<ILobbyMember> Bot::Clone() const {
    return New<Bot>(Id, Data ? Data->Clone() : nullptr);
}

void Bot::Serialize(NetDataWriter& writer) const {
    // Without an account id, a bot's sequence differs from a client's.
    writer.PutAll(Id, Data);
}

void Bot::Deserialize(NetDataReader& reader) {
    reader.ReadAll(Id, Data);
}

}  // namespace data
