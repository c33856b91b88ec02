/*
 * Serves the matchmaking connections: it greets them, keeps one guest per account and turns
 * packets into actions on custom rooms and ranked searches. Three maps hold the state: guests by
 * account, connections by peer id and rooms by room id, with the guest's RoomId as the link to the
 * last. A guest may stay known without a peer, which is how a racer's seat survives a lost
 * connection. Packets go through Receive to Obey, which reads the arguments and calls the handler
 * or the room. Update has to be called again and again, since it drives the rooms and clears out
 * ended rooms and absent guests.
 */
#include "standin/matchmaking/matchmaker.h"

#include <algorithm>

#include "data/config/config_store.h"
#include "data/config/pvp_queries.h"
#include "data/packets/mm_utilities.h"
#include "data/records/social/chat.h"
#include "engine/net/net_clock.h"
#include "engine/text/strings.h"
#include "standin/matchmaking/race_choice.h"
#include "standin/social/chat_log.h"

namespace standin {
namespace {

constexpr std::size_t MostListBytes = 48 << 10;  ///< Of the rooms in one packet.
constexpr int LongestName = 20;                  ///< In letters, as the game's input field has it.

// Trimming comes before the checks, so a name of blanks alone is refused as empty, and 20 letters
// with blanks around them still pass.
String ReadName(NetDataReader& reader) {
    const auto name = Strings::Trim(reader.Get<std::string>());
    Require(!name.empty() && Strings::Length(name) <= LongestName, ReturnCode::InvalidArguments);
    return name;
}

}  // namespace

// Rooms draw member ids from the same counter as Welcome, so an id that a room hands out cannot
// equal a guest's. The lambda holds this, so the object must stay where it was built.
Matchmaker::Matchmaker(const ServerOptions& options, Database& database, const Tokens& tokens, MatchAllocator& matches)
    : _options(options),
      _speech(options.BannedWords),
      _database(database),
      _tokens(tokens),
      _services{matches, database, [this] { return ++_lastMemberId; }} {}

// Who is connected.

bool Matchmaker::Greet(const Shared<LinkPeer>& peer, const Bytes& greeting) {
    // False leaves the peer untouched, neither accepted nor disconnected. After this check the
    // result is true even when the player is turned away.
    if (greeting.empty() || greeting.front() != static_cast<std::uint8_t>(Header::Client)) return false;

    NetDataReader reader(greeting);
    reader.Get<Header>();
    const auto version = reader.Get<String>();
    const auto claimed = reader.Get<Shared<Client>>();
    const auto bearer = _tokens.Find(reader.Get<std::string>());
    // A known token whose account cannot be loaded is treated like an unknown one.
    if (!bearer || !_database.Load(bearer->AccountId)) {
        peer->Disconnect(MM_Utilities::UnknownToken);
        return true;
    }
    peer->Accept();
    // Must come before ReasonToRefuse. Otherwise a device that reconnects before its old
    // connection is noticed as lost would be refused with FailInitByExist because of itself.
    DropEarlierConnection(*bearer);
    if (const auto refusal = ReasonToRefuse(version, bearer->AccountId)) {
        // The refusal is a message of its own, so it follows Accept. The temporary guest keeps the
        // refused peer out of both guest maps.
        Send(Guest{.Peer = peer}, *refusal);
        peer->Disconnect();
    } else {
        Welcome(peer, *bearer, claimed);
    }
    return true;
}

std::optional<ClientRemote> Matchmaker::ReasonToRefuse(const String& version, const std::string& accountId) const {
    if (version != ConfigData::GetPVPDataVersion()) return ClientRemote::IsNotLastVersion;
    const auto known = _guests.find(accountId);
    // Only a guest with a peer counts as present, so a racer who lost the connection can come
    // back, from another device as well.
    if (known != _guests.end() && known->second->Peer) return ClientRemote::FailInitByExist;
    // With MostOnline at 100, a player is let in while 99 are connected and refused while 100 are.
    if (std::ssize(_connected) >= _options.MostOnline) return ClientRemote::FailInitByServerFull;
    return std::nullopt;
}

void Matchmaker::DropEarlierConnection(const Bearer& bearer) {
    const auto known = _guests.find(bearer.AccountId);
    // A connection from another device is left alone, and ReasonToRefuse then turns the newcomer
    // away.
    if (known == _guests.end() || !known->second->Peer || known->second->DeviceId != bearer.DeviceId) return;
    // Leave clears the guest's Peer, so the pointer is copied first to have something to
    // disconnect.
    const auto earlier = known->second->Peer;
    Leave(earlier);
    earlier->Disconnect();
}

void Matchmaker::Welcome(const Shared<LinkPeer>& peer, const Bearer& bearer, const Shared<Client>& claimed) {
    // A guest who is still known keeps the record, the member id and the RoomId, so the seat in a
    // room still fits. For a new account the lookup adds an empty entry, which is filled at once.
    auto& guest = _guests[bearer.AccountId];
    if (!guest) {
        guest = New<Guest>({.Record = New<Client>(String(bearer.AccountId))});
        guest->Record->Id = ++_lastMemberId;
    }
    Refresh(guest, claimed->Data);
    guest->DeviceId = bearer.DeviceId;
    guest->Peer = peer;
    guest->ConnectedAt = NetClockSeconds();
    _connected[peer->Id()] = guest;
    // Peer has to be set by now, as AddressOf gives an empty string without it.
    Send(*guest, ClientRemote::SetPublicIPAddress, AddressOf(*guest));
    Send(*guest, ClientRemote::Init, guest->Record);
    Send(*guest, ClientRemote::CheckConnection, 1, _options.Host);
}

void Matchmaker::Refresh(const Shared<Guest>& guest, const Shared<MatchParticipantData>& claimed) {
    // ParticipantOf builds new data without a NetWorkId, so the old number is carried over.
    // Without this, a change of profile inside a room would lose it.
    const auto seat = guest->Record->Data->NetWorkId;
    guest->Record->Data = ParticipantOf(*Found(_database.Load(guest->AccountId())), claimed);
    guest->Record->Data->NetWorkId = seat;
    if (const auto room = std::dynamic_pointer_cast<CustomRoom>(RoomOf(*guest))) room->TellOfProfiles();
}

// A second call for the same peer finds nothing and does nothing, so it does no harm if a dropped
// connection is reported again later.
void Matchmaker::Leave(const Shared<LinkPeer>& peer) {
    const auto found = _connected.find(peer->Id());
    if (found == _connected.end()) return;

    // The copy keeps the guest at hand once the map entry, and with it the iterator, is gone.
    const auto guest = found->second;
    _connected.erase(found);
    guest->Peer = nullptr;
    const auto room = std::dynamic_pointer_cast<CustomRoom>(RoomOf(*guest));
    // RoomId stays set here, which also keeps Update from removing the guest.
    if (room && room->KeepsSeatOf(*guest)) return;
    LeaveRoom(guest);
}

bool Matchmaker::Invite(int roomId, const std::string& inviterId, const std::string& inviteeId) {
    const auto inviter = _guests.find(inviterId);
    if (inviter == _guests.end() || inviter->second->RoomId != roomId) return false;
    // For a ranked search the cast gives null, so the answer is false there too. The invitee need
    // not be connected.
    const auto room = std::dynamic_pointer_cast<CustomRoom>(RoomOf(*inviter->second));
    if (room) room->Invite(inviteeId);
    return room != nullptr;
}

Shared<Lobby> Matchmaker::RoomOf(const std::string& accountId) const {
    const auto known = _guests.find(accountId);
    const auto room = known != _guests.end() ? RoomOf(*known->second) : nullptr;
    return room ? room->Data() : nullptr;
}

void Matchmaker::Update() {
    for (const auto& [id, room] : _rooms) Guarded("A room", [&room] { room->Update(); });
    // Rooms are updated first, then ended rooms go, then guests with neither peer nor room. A
    // guest whom a room lets go in this pass can thus be removed in the same pass.
    std::erase_if(_rooms, [](const auto& entry) { return entry.second->IsOver(); });
    std::erase_if(_guests, [](const auto& entry) { return !entry.second->Peer && entry.second->RoomId == 0; });
}

// What the players ask for.

void Matchmaker::Receive(const Shared<LinkPeer>& peer, const Bytes& packet) {
    // Packets from a peer that was not welcomed, or has left, are dropped without an answer.
    const auto found = _connected.find(peer->Id());
    if (found == _connected.end()) return;

    const auto guest = found->second;
    NetDataReader reader(packet);
    reader.RequireFinite();
    reader.Get<Header>();
    Obey(guest, reader.Get<ClientCommand>(), reader);
}

void Matchmaker::Obey(const Shared<Guest>& guest, ClientCommand command, NetDataReader& reader) {
    switch (command) {
        using enum ClientCommand;
        case UpdateProfile: return Refresh(guest, reader.Get<Shared<Client>>()->Data);
        // Carries no data of its own. The present data serves as the claim, so the car model stays
        // if it is still owned, while name, pictures and rank are read anew.
        case ChangeProfile: return Refresh(guest, guest->Record->Data);
        case SendConnectionMeasurement:
        case UpdateServerLatencies: return;  // There is but one place for the match servers.

        case GetLobbyList: return ListRooms(*guest, ClientRemote::UpdateListLobby);
        case CreateLobby: return CreateRoom(guest, reader.Get<Shared<LobbySettingData>>());
        // The enumerators brought in by using enum hide the methods of the same name, so JoinRoom,
        // Chat and ChangeCar need the class name in front.
        case ClientCommand::JoinRoom: return Matchmaker::JoinRoom(guest, reader.Get<int>());
        case QuickJoinLobbyRoom: return JoinAnyRoom(guest);
        case ReconnectLobbyRoom: return ReturnToRoom(guest);
        case QueueRank: return SearchMatch(guest, reader.Get<RankSettingInfo>());
        // A ranked search is a room as well, so leaving and cancelling are the same step.
        case LeaveLobbyRoom:
        case CancelQueueRank: return LeaveRoom(guest);

        case AddBot: return CustomRoomOf(*guest).AddBot(*guest);
        case KickBot: return CustomRoomOf(*guest).KickBot(*guest, reader.Get<int>());
        case KickPlayer: return CustomRoomOf(*guest).KickPlayer(*guest, reader.Get<int>());
        case UpdateLobbySetting:
            return CustomRoomOf(*guest).ChangeSettings(*guest, reader.Get<Shared<LobbySettingData>>());
        case ChangeLobbyName: return CustomRoomOf(*guest).Rename(*guest, _speech.CleanName(ReadName(reader)));
        case DissolveLobbyRoom: return CustomRoomOf(*guest).Dissolve(*guest);
        case ClientCommand::Chat: return Matchmaker::Chat(*guest, reader);

        case SetReadyStatus: return CustomRoomOf(*guest).SetReady(*guest, reader.Get<bool>());
        case ClientCommand::ChangeCar: return Matchmaker::ChangeCar(*guest, reader.Get<NetVehicleInfo>());
        case ForceStartLobbyMatch: return CustomRoomOf(*guest).CountDown(*guest, reader.Get<int>());
        case ReadyStartGame: return CustomRoomOf(*guest).Confirm(*guest);
        case StartGame: return CustomRoomOf(*guest).StartAtOnce(*guest);
        case Init: break;  // The greeting does its work.
    }
    throw RangeError("There is no such command");
}

void Matchmaker::ChangeCar(Guest& guest, const NetVehicleInfo& claimed) {
    const auto car = OwnedVehicleOf(*Found(_database.Load(guest.AccountId())), claimed);
    // During a ranked search CustomRoomOf throws, so the car cannot be changed there.
    guest.RoomId == 0 ? guest.Record->ChangeCar(car) : CustomRoomOf(guest).ChangeCar(guest, car);
}

void Matchmaker::Chat(Guest& guest, NetDataReader& reader) {
    const auto said = Found(MM_Utilities::GetInstance<Shared<ChatItemData>>(reader));
    // The room is looked up before the pace is checked: a guest outside a custom room gets a
    // refusal, while one who speaks too fast is ignored silently.
    const auto& room = CustomRoomOf(guest);
    if (!guest.Speech.Allows()) return;

    const auto sender = Found(_database.Load(guest.AccountId()));
    // The client supplies the text and the type, and the time is the server's.
    ChatItemData message{.TimeSend = DateTime::UtcNow(),
                         .hubName = "Room",
                         .Message = _speech.Clean(*sender, *said),
                         .messageType = said->messageType};
    ChatLog::Stamp(message, *sender);
    if (!message.Message.IsNullOrEmpty()) room.Chat(MM_Utilities::ToByteArray(message));
}

// Rooms.

void Matchmaker::ListRooms(const Guest& guest, ClientRemote code) const {
    // They come by rising id, and the stable sort keeps that order within the joinable rooms and
    // within the rest.
    auto rooms = RoomsOfKind<CustomRoom>();
    std::erase_if(rooms, [&](const auto& room) { return room->Data()->IsPrivate() || !room->MayMeet(guest); });
    // When not all fit, those that can be joined do.
    std::ranges::stable_sort(rooms, {}, [](const auto& room) { return room->Data()->IsFull() || room->IsPlaying(); });

    NetDataWriter list;
    int count = 0;
    for (const auto& room : rooms) {
        // The size is checked before a room is added, so the list can pass 49152 bytes by up to
        // one room. The count matches what was written.
        if (list.Data().size() > MostListBytes) break;
        list.Put(room->Data());
        ++count;
    }
    Send(guest, code, count, list.Data());
}

void Matchmaker::LeaveRace(const Shared<Guest>& guest) {
    const auto room = std::dynamic_pointer_cast<CustomRoom>(RoomOf(*guest));
    if (room && room->IsInGame(*guest)) room->Leave(guest);
}

void Matchmaker::CreateRoom(const Shared<Guest>& guest, const Shared<LobbySettingData>& settings) {
    // Has to come before the look at RoomId. A guest in a race gives up that seat first, while one
    // who waits in a room stays there and gets AlreadyInLobby.
    LeaveRace(guest);
    const int finished = guest->Record->Data->TotalRaceFinished;
    const bool isAllowed = finished >= ConfigData::GetMatchesToUnlockCustomMode();
    if (guest->RoomId != 0 || !isAllowed || !RaceChoice::AreOffered(*settings, finished)) {
        const auto reason = guest->RoomId != 0 ? LobbyResponseState::AlreadyInLobby : LobbyResponseState::Fail;
        return Send(*guest, ClientRemote::FailToCreateLobby, static_cast<int>(reason));
    }
    // Name and layout are overwritten, so neither is taken from the client. A later name goes
    // through Rename and the speech rules.
    settings->Name = guest->Record->Data->ProfileData->Name;
    settings->LayoutId = 0;
    // Custom rooms and searches share one counter that starts at 1000, so the first gets 1001 and
    // 0 stays free to mean no room.
    const auto room = std::make_shared<CustomRoom>(_services, ++_lastRoomId, settings);
    _rooms[room->Id()] = room;
    room->Join(guest);
}

void Matchmaker::JoinRoom(const Shared<Guest>& guest, int roomId) {
    LeaveRace(guest);
    const auto refuse = [&](LobbyResponseState reason) {
        Send(*guest, ClientRemote::FailJoinLobbyRoom, static_cast<int>(reason));
    };
    const auto found = _rooms.find(roomId);
    // The id of a ranked search fails the cast and is answered like a room that does not exist.
    const auto room = found == _rooms.end() ? nullptr : std::dynamic_pointer_cast<CustomRoom>(found->second);
    const bool isAllowed = guest->Record->Data->TotalRaceFinished >= ConfigData::GetMatchesToUnlockCustomMode();
    if (!room || !isAllowed) return refuse(LobbyResponseState::Fail);
    if (guest->RoomId != 0) return refuse(LobbyResponseState::AlreadyInLobby);

    const auto answer = room->Admits(*guest);
    answer == LobbyResponseState::Success ? room->Join(guest) : refuse(answer);
}

void Matchmaker::JoinAnyRoom(const Shared<Guest>& guest) {
    std::shared_ptr<CustomRoom> best;
    for (const auto& room : RoomsOfKind<CustomRoom>()) {
        // Private rooms are passed over even for an invited guest, who can still enter by the
        // room's id.
        if (room->IsPlaying() || room->Data()->IsPrivate() || room->Admits(*guest) != LobbyResponseState::Success)
            continue;
        // The fullest room wins, and the lower id on a tie: with 2, 3 and 3 members in 1001, 1002
        // and 1003, it is 1002.
        if (!best || room->Data()->Members().Count() > best->Data()->Members().Count()) best = room;
    }
    // JoinRoom repeats its own checks, so a guest who has not unlocked custom rooms gets
    // FailJoinLobbyRoom here.
    best ? JoinRoom(guest, best->Id()) : Send(*guest, ClientRemote::QuickJoinLobbyRoomFail);
}

void Matchmaker::ReturnToRoom(const Shared<Guest>& guest) {
    const auto room = std::dynamic_pointer_cast<CustomRoom>(RoomOf(*guest));
    // Without a custom room to return to, the failure message carries the list of rooms.
    room ? room->Return(guest) : ListRooms(*guest, ClientRemote::ReconnectLobbyRoomFail);
}

void Matchmaker::SearchMatch(const Shared<Guest>& guest, RankSettingInfo search) {
    LeaveRoom(guest);
    // The game may have opened a track by a race whose result is still on its way.
    if (!RaceChoice::IsOpen(search.MapID, search.RaceID, guest->Record->Data->TotalRaceFinished))
        search.MapID = search.RaceID = -1;
    std::shared_ptr<Room> room;
    // The suitable search with the lowest id is taken. If there is none, a new one is opened, so
    // the guest has a search to join either way.
    for (const auto& each : RoomsOfKind<RankRoom>()) {
        if (!each->Suits(search, *guest) || !each->MayMeet(*guest)) continue;
        each->Adopt(search);
        room = each;
        break;
    }
    if (!room) {
        room = std::make_shared<RankRoom>(_services, ++_lastRoomId, search);
        _rooms[room->Id()] = room;
    }
    room->Join(guest);
}

void Matchmaker::LeaveRoom(const Shared<Guest>& guest) {
    if (const auto room = RoomOf(*guest)) room->Leave(guest);
}

std::shared_ptr<Room> Matchmaker::RoomOf(const Guest& guest) const {
    const auto found = _rooms.find(guest.RoomId);
    return found == _rooms.end() ? nullptr : found->second;
}

// The reference stays valid because _rooms also owns the room. Do not keep it beyond the command,
// as Update erases ended rooms.
CustomRoom& Matchmaker::CustomRoomOf(const Guest& guest) const {
    const auto room = std::dynamic_pointer_cast<CustomRoom>(RoomOf(guest));
    Require(room != nullptr, ReturnCode::NotFound);
    return *room;
}

// The result holds its own pointers, so a caller may change _rooms while going through it.
template <class Kind>
std::vector<std::shared_ptr<Kind>> Matchmaker::RoomsOfKind() const {
    std::vector<std::shared_ptr<Kind>> rooms;
    for (const auto& [id, room] : _rooms) {
        if (const auto kind = std::dynamic_pointer_cast<Kind>(room)) rooms.push_back(kind);
    }
    return rooms;
}

}  // namespace standin
