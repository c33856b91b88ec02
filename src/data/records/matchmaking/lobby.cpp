/*
 * Keeps a room's members in seat order and their states in a separate table by id, so a client's
 * joining or leaving has to update both. Removals close the gap in the seats by renumbering.
 * Serialize and Deserialize follow one field order, with the members ahead of the owner, because
 * the owner travels as an id that is looked up among them.
 */
#include "data/records/matchmaking/lobby.h"

#include <algorithm>
#include <string>

#include "engine/core/describe.h"
#include "engine/core/log.h"

namespace data {

DESCRIBE_ENUM(MemberState, NotReady, Ready, InGame, Summarizing);
DESCRIBE_ENUM(LobbyState, Waiting, Playing);
DESCRIBE_ENUM(LobbyResponseState, Success, Fail, RoomFull, NotInLobby, AlreadyInLobby, Private, ServerFull,
              CountDownReady);

namespace {

// Goes before each member in the packet, so the values 0 and 1 are part of the format.
enum class MemberKind : std::uint8_t { Client, Bot };

// Stands for a missing owner in packets only; OwnerId() gives 0 for that.
constexpr int NoOwner = -1;

bool IsClient(const Shared<ILobbyMember>& member) {
    return static_cast<bool>(member.As<Client>());
}

std::string NameOf(const ILobbyMember& member) {
    return member.Data && member.Data->ProfileData ? member.Data->ProfileData->Name.Str() : "";
}

// The tag chooses the type to read. An unknown one falls out of the switch and throws, since
// nothing tells how to read the bytes that follow.
Shared<ILobbyMember> ReadMember(NetDataReader& reader) {
    switch (reader.Get<MemberKind>()) {
        case MemberKind::Client: return reader.Get<Shared<Client>>();
        case MemberKind::Bot: return reader.Get<Shared<Bot>>();
    }
    throw RangeError("A lobby member is neither a client nor a bot");
}

}  // namespace

void Lobby::ChangeMap(int mapId, int raceId) {
    _settings->MapId = mapId;
    _settings->RaceId = raceId;
}

// With members present, 0 or -3 is stored as 1; in an empty lobby both throw before the setting
// changes.
void Lobby::ChangeMaxVehicle(int maxVehicle) {
    if (maxVehicle < 1 && _members.IsEmpty()) throw ArgumentError("A lobby takes at least one car");
    _settings->MaxVehicle = static_cast<std::uint8_t>(std::max(maxVehicle, 1));
}

int Lobby::ClientCount() const {
    return _members.Count(IsClient);
}

// Looks up by position and does not compare NetWorkId, which is why the two have to agree.
Shared<ILobbyMember> Lobby::GetMemberByNetworkId(int networkId) const {
    if (_members.HasIndex(networkId)) return _members[networkId];

    std::string list = "Lobby member list:\n";
    for (const auto& member : _members) {
        list += fmt::format("Name: {}, NetworkId: {}\n", NameOf(*member), member->Data->NetWorkId);
    }
    Log::Error("Can't find member with network id: {}{}", networkId, list);
    return nullptr;
}

// Fullness is checked first, so a client who is already in a full lobby is logged as finding it
// full.
void Lobby::Add(const Shared<Client>& client) {
    if (IsFull()) return Log::Info("Lobby is full");
    if (_members.Contains(client)) return Log::Info("Client already in lobby");

    _members.Add(client);
    _memberStates.Set(client->Id, MemberState::NotReady);
    if (!Owner) Owner = client;
}

// Leaves Owner as it is, even if the owner is the one who goes; ChangeRoomOwner sets the next one.
void Lobby::Remove(const Shared<Client>& client) {
    if (!_members.Remove(client)) return Log::Info("Client not in lobby");

    _memberStates.Remove(client->Id);
    RenumberMembers();
    for (const auto& member : _members)
        Log::Info("Member: name: {}net id: {}", NameOf(*member), member->Data->NetWorkId);
}

// The kind is checked along with the id, so a client with the same number is never removed.
void Lobby::RemoveBot(int id) {
    const int index = _members.FindIndex([&](const auto& member) { return !IsClient(member) && member->Id == id; });
    if (index < 0) return Log::Info("Can't remove bot with id: {}", id);

    _members.RemoveAt(index);
    RenumberMembers();
}

void Lobby::ChangeRoomOwner(int clientId) {
    Owner = FindClient(clientId);
    // An owner who is ready has started the countdown.
    const bool isReady = _memberStates.GetOrDefault(clientId) == MemberState::Ready;
    // In a waiting room the new owner always becomes not ready. Otherwise only a ready one does,
    // so InGame or Summarizing survives the change.
    if (Owner && (isReady || State == LobbyState::Waiting)) _memberStates.Set(clientId, MemberState::NotReady);
}

void Lobby::SetReadyStatus(int clientId, bool isReady) {
    SetMemberState(clientId, isReady ? MemberState::Ready : MemberState::NotReady);
}

// Only ids already in the table are accepted, so a late message cannot bring back the state of a
// client who has left.
void Lobby::SetMemberState(int clientId, MemberState state) {
    if (!_memberStates.ContainsKey(clientId)) return Log::Info("Client not in lobby");
    _memberStates.Set(clientId, state);
}

// Sets without looking for an entry first, so bots get one here too.
void Lobby::ReloadState() {
    for (const auto& member : _members) _memberStates.Set(member->Id, MemberState::Ready);
}

// Settings and members are cloned, so edits to them stay in the copy. Owner still points to the
// original client and not to its clone in the copied list, so compare owners by id.
Shared<Lobby> Lobby::Clone() const {
    const auto copy = New<Lobby>();
    copy->Id = Id;
    copy->Owner = Owner;
    copy->CurrentLobbyChatData = CurrentLobbyChatData;
    copy->_settings = _settings->Clone();
    copy->_members = _members.Select(&ILobbyMember::Clone);
    copy->_memberStates = _memberStates.Copy();
    return copy;
}

void Lobby::Serialize(NetDataWriter& writer) const {
    writer.PutAll(Id, _settings, _members.Count());
    for (const auto& member : _members) writer.PutAll(IsClient(member) ? MemberKind::Client : MemberKind::Bot, member);
    writer.PutAll(Owner ? Owner->Id : NoOwner, _memberStates.Count());
    for (const auto& [id, state] : _memberStates) writer.PutAll(id, state);
    writer.Put(State);
}

// Members and states are added to what is there, so a used lobby would keep its old ones as well.
void Lobby::Deserialize(NetDataReader& reader) {
    reader.ReadAll(Id, _settings);
    for (int left = reader.Get<int>(); left > 0; --left) _members.Add(ReadMember(reader));
    if (const int ownerId = reader.Get<int>(); ownerId != NoOwner) Owner = FindClient(ownerId);
    for (int left = reader.Get<int>(); left > 0; --left) {
        // Read in a statement of its own: C++ does not fix the order in which arguments are
        // evaluated, and the id comes before the state.
        const int id = reader.Get<int>();
        _memberStates.Set(id, reader.Get<MemberState>());
    }
    reader.Read(State);
}

// Gives null when no client has the id, even if a bot does.
Shared<Client> Lobby::FindClient(int clientId) const {
    return _members.Find([&](const auto& member) { return IsClient(member) && member->Id == clientId; }).As<Client>();
}

// After seat 1 of 0, 1 and 2 is removed, the member from seat 2 gets network id 1.
void Lobby::RenumberMembers() {
    std::uint8_t position = 0;
    for (const auto& member : _members) member->Data->NetWorkId = position++;
}

}  // namespace data
