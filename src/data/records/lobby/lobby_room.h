#pragma once

#include "data/records/enums/lobby_enums.h"
#include "data/records/record.h"

namespace data {

struct AccessoryData;
struct CarData;
struct ChatItemData;

/// A player as the matchmaking side knows them.
struct ClientData {
    DESCRIBED(ClientData);

    /// Whether more than `timeOut` milliseconds have passed since `connectTime`.
    bool CheckTimeOut(double timeOut) const;

    MultiPlayMode mode{};
    String NickName{};
    int AvatarId{};
    int BorderId{};
    int RegionId{};
    int CarId{};
    int RankPoint{};
    int PeerID{};    ///< The connection's id on the server, which identifies the member in a room.
    int RankType{};  ///< The rank id that goes with `RankPoint`.
    String AccountId{};
    String CarInstanceID{};
    DateTime connectTime{};
    int latency{};
};

/// A bot in a room.
struct PvPBotData {
    DESCRIBED(PvPBotData);

    int BotID{};
    String Name{};
    Shared<data::CarData> CarData{};
    List<Shared<AccessoryData>> AccessoryDatas{};
};

/// One seat of a room.
struct LobbySlotData {
    DESCRIBED(LobbySlotData);

    LobbySlotState State{};
    int ClientId{};  ///< The seated member's `PeerID`, or -1.
    int BotId{};     ///< The seated bot's `BotID`, or -1.
};

/// A private room as its authority keeps it. Each operation returns whether it changed the room.
struct LobbyRoomData {
    DESCRIBED(LobbyRoomData);

    /// The copy shares the lists.
    Shared<LobbyRoomData> Clone() const { return New<LobbyRoomData>(*this); }

    bool IsRoomFull() const { return Members.Count() + BotDatas.Count() >= MaxCarInRoom; }
    int GetMemberCount() const { return Members.Count(); }
    /// Bots do not count against it.
    int GetEmptySlotCount() const { return MaxCarInRoom - Members.Count(); }
    /// Absent when they have no seat.
    Shared<LobbySlotData> GetMemberSlotData(int clientId) const;
    Shared<LobbySlotData> GetBotSlotData(int botId) const;

    /// These refuse someone who is in the room already, and anyone when no seat is free.
    bool AddMember(const Shared<ClientData>& clientData);
    bool AddBot(const Shared<PvPBotData>& botData);
    bool AddMemberToSlot(int clientId);
    /// A seated bot is `Ready`.
    bool AddBotToSlot(int botId);
    /// When the owner leaves, the longest-standing member takes over.
    bool RemoveMember(int peerId);
    bool RemoveBot(int botId);
    bool ChangeStateClient(int clientId, LobbySlotState slotState);

    /// Only the owner may lock.
    bool LockRoom(int ownerId, bool isLock);
    /// Refuses a seat that the room does not have.
    bool LockSlot(int ownerId, int slotIndex, bool isLock);
    void OnClientSendChat(const Shared<ChatItemData>& chatItemData) { chatDatas.Add(chatItemData); }

    int RoomId{};
    int OwnerId{};       ///< A member's `PeerID`.
    int MaxCarInRoom{};  ///< Seats, for members and bots together.
    MultiPlayMode Mode{};
    int NumberOfLaps{};
    int MapIndex{};  ///< -1 when not chosen, as is `RaceIndex`.
    int RaceIndex{};
    List<Shared<ClientData>> Members{};   ///< In joining order.
    List<Shared<LobbySlotData>> Slots{};  ///< Grows on demand up to `MaxCarInRoom`.
    LobbyRoomState State{};
    String RoomName{};
    List<Shared<ChatItemData>> chatDatas{};  ///< Oldest first.
    List<Shared<PvPBotData>> BotDatas{};
};

/// A match that is ready to be played, and the address of its server.
struct PlayRoomData {
    DESCRIBED(PlayRoomData);

    String Ip{};
    int Port{};
    int MapIndex{};
    int RaceIndex{};
    int NumberOfLaps{};
    List<Shared<ClientData>> ClientDatas{};
    List<Shared<PvPBotData>> BotDatas{};
    MultiPlayMode Mode{};
};

}  // namespace data
