#pragma once

#include <map>
#include <memory>

#include "engine/net/net_data_reader.h"
#include "standin/link_front.h"
#include "standin/matchmaking/custom_room.h"
#include "standin/matchmaking/rank_room.h"
#include "standin/server_options.h"
#include "standin/social/speech.h"
#include "standin/tokens.h"

namespace standin {

/// The other end of the game's matchmaking client: it knows who is there, keeps the custom rooms and the ranked
/// searches, and starts their races. A player is in one room or search at a time.
class Matchmaker : public LinkService {
public:
    /// All of them must outlive it.
    Matchmaker(const ServerOptions& options, Database& database, const Tokens& tokens, MatchAllocator& matches);

    bool Greet(const Shared<LinkPeer>& peer, const Bytes& greeting) override;
    void Receive(const Shared<LinkPeer>& peer, const Bytes& packet) override;
    void Leave(const Shared<LinkPeer>& peer) override;
    void Update() override;

    /// From now on the player may enter the room although it is private. False unless the inviter is in that room.
    bool Invite(int roomId, const std::string& inviterId, const std::string& inviteeId);
    /// The custom room or ranked search that the player is in; absent outside one.
    Shared<Lobby> RoomOf(const std::string& accountId) const;

private:
    /// Nothing when the player may stay.
    std::optional<ClientRemote> ReasonToRefuse(const String& version, const std::string& accountId) const;
    void Welcome(const Shared<LinkPeer>& peer, const Bearer& bearer, const Shared<Client>& claimed);
    /// The device has lost that connection, although nobody has noticed yet.
    void DropEarlierConnection(const Bearer& bearer);
    void Refresh(const Shared<Guest>& guest, const Shared<MatchParticipantData>& claimed);

    void Obey(const Shared<Guest>& guest, ClientCommand command, NetDataReader& reader);
    /// Outside a room it is the car of the next one.
    void ChangeCar(Guest& guest, const NetVehicleInfo& claimed);
    void Chat(Guest& guest, NetDataReader& reader);

    void ListRooms(const Guest& guest, ClientRemote code) const;
    /// Whoever looks for another room has given up the race of the old one.
    void LeaveRace(const Shared<Guest>& guest);
    void CreateRoom(const Shared<Guest>& guest, const Shared<LobbySettingData>& settings);
    void JoinRoom(const Shared<Guest>& guest, int roomId);
    void JoinAnyRoom(const Shared<Guest>& guest);
    void ReturnToRoom(const Shared<Guest>& guest);
    void SearchMatch(const Shared<Guest>& guest, RankSettingInfo search);
    void LeaveRoom(const Shared<Guest>& guest);

    std::shared_ptr<Room> RoomOf(const Guest& guest) const;
    /// Throws `Refusal` unless the player is in one.
    CustomRoom& CustomRoomOf(const Guest& guest) const;
    template <class Kind>
    std::vector<std::shared_ptr<Kind>> RoomsOfKind() const;

    const ServerOptions& _options;
    const SpeechRules _speech;
    Database& _database;
    const Tokens& _tokens;
    RoomServices _services;
    std::map<std::string, Shared<Guest>> _guests;  ///< By account.
    std::map<int, Shared<Guest>> _connected;       ///< By the peer's id.
    std::map<int, std::shared_ptr<Room>> _rooms;
    int _lastMemberId = 0;
    int _lastRoomId = 1000;
};

}  // namespace standin
