#pragma once

#include "data/records/matchmaking/participant.h"
#include "engine/net/link.h"
#include "standin/account.h"
#include "standin/social/speech.h"

namespace standin {

/// A player at the matchmaking server.
struct Guest {
    const std::string& AccountId() const { return Record->AccountId.Str(); }
    int Id() const { return Record->Id; }

    std::string DeviceId;
    Shared<LinkPeer> Peer;  ///< Absent while a racer's connection is lost. The seat is kept until the race is over.
    double ConnectedAt = 0;
    Shared<Client> Record;  ///< What the others see.
    int RoomId = 0;         ///< 0 outside a room.
    int ToldSeat = 0;
    Pace Speech = SpeechPace();
};

/// Without the port; empty while the connection is lost.
std::string AddressOf(const Guest& guest);

// What the others see comes from the database, and not from what the player says.

Shared<NetProfileData> NetProfileOf(const Account& account);
/// The owned car of the model that is claimed, the equipped one first. Refuses a model that the account does not own.
Shared<NetVehicleInfo> OwnedVehicleOf(const Account& account, const NetVehicleInfo& claimed);
Shared<NetVehicleInfo> VehicleOf(const Account& account, const Shared<CarData>& car);
/// With the equipped car when the claimed one is not the account's.
Shared<MatchParticipantData> ParticipantOf(const Account& account, const Shared<MatchParticipantData>& claimed);

}  // namespace standin
