#pragma once

#include "data/records/matchmaking/match_settings.h"
#include "data/records/matchmaking/participant.h"

namespace data {

struct ChatItemData;

enum class MemberState : std::uint8_t { NotReady, Ready, InGame, Summarizing };
DESCRIBED_ENUM(MemberState);

/// A lobby that has not been read holds 0.
enum class LobbyState : std::int32_t { Waiting = 1, Playing = 2 };
DESCRIBED_ENUM(LobbyState);

/// The matchmaking server's verdict on a request about a room.
enum class LobbyResponseState : std::uint8_t {
    Success,
    Fail,
    RoomFull,
    NotInLobby,
    AlreadyInLobby,
    Private,
    ServerFull,
    CountDownReady
};
DESCRIBED_ENUM(LobbyResponseState);

/// The client's copy of a matchmaking room. An operation that makes no sense logs that and changes nothing.
class Lobby {
public:
    const Shared<LobbySettingData>& SettingData() const { return _settings; }
    bool IsPrivate() const { return _settings->IsPrivate; }
    int MaxVehicleCount() const { return _settings->MaxVehicle; }
    int LapCount() const { return _settings->NumberOfLaps; }
    int MapId() const { return _settings->MapId; }
    int RaceId() const { return _settings->RaceId; }
    int LayoutId() const { return _settings->LayoutId; }
    MultiPlayMode Mode() const { return static_cast<MultiPlayMode>(_settings->NetMultiPlayMode); }

    void UpdateSetting(Shared<LobbySettingData> lobbySetting) { _settings = std::move(lobbySetting); }
    void ChangeName(String name) { _settings->Name = std::move(name); }
    void ChangeMap(int mapId, int raceId);
    /// Records the map that the server drew for a room without one.
    void SetRandomMapId(int mapId) { _settings->MapId = mapId; }
    void ChangeMode(MultiPlayMode mode) { _settings->NetMultiPlayMode = static_cast<NetMultiPlayMode>(mode); }
    void ChangeNumberOfLaps(int numberOfLaps) { _settings->NumberOfLaps = static_cast<std::uint8_t>(numberOfLaps); }
    /// Never removes members. Less than 1 is stored as 1, or throws `ArgumentError` when there are no members.
    void ChangeMaxVehicle(int maxVehicle);
    void ChangeVisibility(bool isPrivate) { _settings->IsPrivate = isPrivate; }

    /// In seat order: a member's position is its network id.
    const List<Shared<ILobbyMember>>& Members() const { return _members; }
    /// By member id. A bot has an entry only if the server gave it one.
    const Dictionary<int, MemberState>& MemberStates() const { return _memberStates; }
    bool IsFull() const { return _members.Count() >= MaxVehicleCount(); }
    int ClientCount() const;
    int BotCount() const { return _members.Count() - ClientCount(); }
    /// 0 when there is no owner.
    int OwnerId() const { return Owner ? Owner->Id : 0; }
    /// Absent, with an error logged, when nobody sits there.
    Shared<ILobbyMember> GetMemberByNetworkId(int networkId) const;

    /// The client becomes the owner of a room that has none.
    void Add(const Shared<Client>& client);
    void Remove(int clientId) { Remove(FindClient(clientId)); }
    void Remove(const Shared<Client>& client);
    /// Checks nothing.
    void AddBot(const Shared<Bot>& bot) { _members.Add(bot); }
    void RemoveBot(int id);
    /// An id that is no client's leaves the room without an owner.
    void ChangeRoomOwner(int clientId);

    void SetReadyStatus(int clientId, bool isReady);
    void SetMemberState(int clientId, MemberState state);
    /// Makes every member ready.
    void ReloadState();
    void SetLobbyState(LobbyState state) { State = state; }

    /// A copy to edit the settings in. It shares the chat and the owner; it has no `State` and nobody muted.
    Shared<Lobby> Clone() const;
    void Serialize(NetDataWriter& writer) const;
    /// Only for a new lobby.
    void Deserialize(NetDataReader& reader);

    int Id = 0;
    bool IsRanked = false;  ///< A search's, and no custom room. Only the device notes it.
    Shared<Client> Owner;
    LobbyState State{};
    List<Shared<ChatItemData>> CurrentLobbyChatData = List<Shared<ChatItemData>>::New();
    List<String> MutedParticipants = List<String>::New();  ///< Account ids.

private:
    Shared<Client> FindClient(int clientId) const;
    void RenumberMembers();

    Shared<LobbySettingData> _settings = New<LobbySettingData>();
    List<Shared<ILobbyMember>> _members = List<Shared<ILobbyMember>>::New();
    Dictionary<int, MemberState> _memberStates = Dictionary<int, MemberState>::New();
};

}  // namespace data
