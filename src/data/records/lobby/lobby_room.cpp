#include "data/records/lobby/lobby_room.h"

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/records/social/chat.h"
#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(ClientData, WIRE(1, mode), WIRE(2, NickName), WIRE(3, AvatarId), WIRE(4, BorderId), WIRE(5, RegionId),
         WIRE(6, CarId), WIRE(7, RankPoint), WIRE(8, PeerID), WIRE(9, RankType), WIRE(10, AccountId),
         WIRE(11, CarInstanceID), FIELD(connectTime), FIELD(latency));
DESCRIBE(PvPBotData, WIRE(1, BotID), WIRE(2, Name), WIRE(3, CarData), WIRE(4, AccessoryDatas));
DESCRIBE(LobbySlotData, WIRE(1, State), WIRE(2, ClientId), WIRE(3, BotId));
DESCRIBE(LobbyRoomData, WIRE(1, RoomId), WIRE(2, OwnerId), WIRE(3, MaxCarInRoom), WIRE(4, Mode), WIRE(5, NumberOfLaps),
         WIRE(6, MapIndex), WIRE(7, RaceIndex), WIRE(8, Members), WIRE(9, Slots), WIRE(10, State), WIRE(11, RoomName),
         WIRE(12, chatDatas), WIRE(13, BotDatas));
DESCRIBE(PlayRoomData, WIRE(1, Ip), WIRE(2, Port), WIRE(3, MapIndex), WIRE(4, RaceIndex), WIRE(5, NumberOfLaps),
         WIRE(6, ClientDatas), WIRE(7, BotDatas), WIRE(8, Mode));

namespace {

constexpr int Nobody = -1;

/// The first empty seat, which may be a new one; absent when all are taken or locked.
Shared<LobbySlotData> FindFreeSeat(LobbyRoomData& room) {
    for (int index = 0; index < room.MaxCarInRoom; ++index) {
        if (index == room.Slots.Count()) room.Slots.Add(New<LobbySlotData>());
        if (room.Slots[index]->State == LobbySlotState::Empty) return room.Slots[index];
    }
    return nullptr;
}

bool TakeSeat(LobbyRoomData& room, const LobbySlotData& occupant) {
    const auto seat = FindFreeSeat(room);
    if (!seat) return false;

    *seat = occupant;
    return true;
}

}  // namespace

bool ClientData::CheckTimeOut(double timeOut) const {
    return (DateTime::UtcNow() - connectTime).TotalMilliseconds() > timeOut;
}

Shared<LobbySlotData> LobbyRoomData::GetMemberSlotData(int clientId) const {
    return Slots.Find([&](const auto& slot) { return slot->ClientId == clientId; });
}

Shared<LobbySlotData> LobbyRoomData::GetBotSlotData(int botId) const {
    return Slots.Find([&](const auto& slot) { return slot->BotId == botId; });
}

bool LobbyRoomData::AddMember(const Shared<ClientData>& clientData) {
    if (!clientData || IsRoomFull() || Members.Contains(clientData)) return false;
    if (!AddMemberToSlot(clientData->PeerID)) return false;

    Members.Add(clientData);
    return true;
}

bool LobbyRoomData::AddBot(const Shared<PvPBotData>& botData) {
    if (!botData || IsRoomFull()) return false;
    if (BotDatas.Any([&](const auto& bot) { return bot->BotID == botData->BotID; })) return false;
    if (!AddBotToSlot(botData->BotID)) return false;

    BotDatas.Add(botData);
    return true;
}

bool LobbyRoomData::AddMemberToSlot(int clientId) {
    return TakeSeat(*this, {.State = LobbySlotState::Occupied, .ClientId = clientId, .BotId = Nobody});
}

bool LobbyRoomData::AddBotToSlot(int botId) {
    return TakeSeat(*this, {.State = LobbySlotState::Ready, .ClientId = Nobody, .BotId = botId});
}

bool LobbyRoomData::RemoveMember(int peerId) {
    const int index = Members.FindIndex([&](const auto& member) { return member->PeerID == peerId; });
    if (index < 0) return false;

    Members.RemoveAt(index);
    ChangeStateClient(peerId, LobbySlotState::Empty);
    if (peerId == OwnerId && !Members.IsEmpty()) OwnerId = Members.First()->PeerID;
    return true;
}

bool LobbyRoomData::RemoveBot(int botId) {
    const int index = BotDatas.FindIndex([&](const auto& bot) { return bot->BotID == botId; });
    if (index < 0) return false;

    BotDatas.RemoveAt(index);
    if (const auto seat = GetBotSlotData(botId)) seat->State = LobbySlotState::Empty;
    return true;
}

bool LobbyRoomData::ChangeStateClient(int clientId, LobbySlotState slotState) {
    const auto seat = GetMemberSlotData(clientId);
    if (!seat) return false;

    seat->State = slotState;
    return true;
}

bool LobbyRoomData::LockRoom(int ownerId, bool isLock) {
    if (ownerId != OwnerId) return false;

    State = isLock ? LobbyRoomState::Lock : LobbyRoomState::Open;
    return true;
}

bool LobbyRoomData::LockSlot(int ownerId, int slotIndex, bool isLock) {
    if (ownerId != OwnerId || slotIndex < 0 || slotIndex >= MaxCarInRoom) return false;

    while (Slots.Count() <= slotIndex) Slots.Add(New<LobbySlotData>({.ClientId = Nobody}));
    Slots[slotIndex]->State = isLock ? LobbySlotState::Lock : LobbySlotState::Empty;
    return true;
}

}  // namespace data
