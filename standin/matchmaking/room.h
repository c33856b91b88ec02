#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "data/packets/client_command.h"
#include "data/packets/client_remote.h"
#include "data/records/matchmaking/lobby.h"
#include "engine/net/net_data_writer.h"
#include "standin/database.h"
#include "standin/match_allocator.h"
#include "standin/matchmaking/guest.h"

namespace standin {

/// What all rooms of a matchmaker share.
struct RoomServices {
    MatchAllocator& Matches;
    Database& Store;
    std::function<int()> NewMemberId;  ///< For bots. No two members of any room have the same.
};

template <class... Values>
void Send(const Guest& guest, ClientRemote code, const Values&... values) {
    if (!guest.Peer) return;
    NetDataWriter packet;
    packet.PutAll(Header::Matchmaker, code, values...);
    guest.Peer->Send(packet.Data(), Delivery::ReliableOrdered);
}

/// Players who wait for a race together. Every change is told to all of them, so that their copies stay the same: a
/// member's place in the list is the car's seat in the race.
class Room {
public:
    Room(RoomServices services, int id, Shared<LobbySettingData> settings);
    virtual ~Room() = default;

    int Id() const { return _lobby->Id; }
    const Shared<Lobby>& Data() const { return _lobby; }
    /// A room without players ends.
    bool IsOver() const { return _guests.empty(); }
    bool IsStarting() const { return _match.has_value(); }
    /// Whether the player and everybody there may meet: nobody has blocked the other.
    bool MayMeet(const Guest& guest) const;

    virtual void Join(const Shared<Guest>& guest) = 0;
    virtual void Leave(const Shared<Guest>& guest) = 0;
    /// For what happens by the clock, many times a second.
    virtual void Update();

protected:
    template <class... Values>
    void SendToAll(ClientRemote code, const Values&... values) const {
        for (const auto& guest : _guests) Send(*guest, code, values...);
    }
    template <class... Values>
    void SendToOthers(const Guest& sender, ClientRemote code, const Values&... values) const {
        for (const auto& guest : _guests) {
            if (guest->Id() != sender.Id()) Send(*guest, code, values...);
        }
    }

    void Seat(const Shared<Guest>& guest);
    void Unseat(const Guest& guest);
    /// Tells the players whose seats have changed.
    void TellSeats() const;
    Shared<Bot> SeatBot();

    /// Starts a match server for those who are there now. They enter the race as soon as it listens.
    void StartMatch();
    /// After somebody has left, ends the match that is about to start, since it would wait for them, and starts another
    /// for those who stay.
    void RestartMatch();
    virtual bool IsRanked() const = 0;
    virtual void OnMatchStarted(int matchId) = 0;
    virtual void OnMatchFailed() = 0;

    RoomServices _services;
    Shared<Lobby> _lobby = New<Lobby>();
    std::vector<Shared<Guest>> _guests;  ///< The human members.

private:
    MatchAllocator::Request DescribeMatch();
    /// The race for those who are there now.
    Shared<LobbySettingData> ChooseRace() const;
    void LetIn(const MatchAllocator::Match& match) const;

    std::optional<int> _match;  ///< The one that is about to start.
    Shared<LobbySettingData> _race;
    double _matchDeadline = 0;
};

}  // namespace standin
