#include "data/records/lobby/lobby_room.h"

#include <gtest/gtest.h>

namespace data {
namespace {

Shared<ClientData> Peer(int id) {
    return New<ClientData>({.PeerID = id});
}

TEST(LobbyRoom, SeatsMembersAndBotsPastLockedSeats) {
    LobbyRoomData room{.OwnerId = 7, .MaxCarInRoom = 4};
    ASSERT_TRUE(room.LockSlot(7, 0, true));
    const auto member = Peer(7);
    EXPECT_TRUE(room.AddMember(member));
    EXPECT_FALSE(room.AddMember(member));
    EXPECT_TRUE(room.AddBot(New<PvPBotData>({.BotID = 3})));
    EXPECT_FALSE(room.AddBot(New<PvPBotData>({.BotID = 3})));

    EXPECT_EQ(room.GetMemberSlotData(7), room.Slots[1]);
    EXPECT_EQ(room.Slots[1]->State, LobbySlotState::Occupied);
    EXPECT_EQ(room.GetBotSlotData(3), room.Slots[2]);
    EXPECT_EQ(room.Slots[2]->State, LobbySlotState::Ready);
    EXPECT_EQ(room.GetEmptySlotCount(), 3);
}

TEST(LobbyRoom, RefusesEntryWhenEveryFreeSeatIsLocked) {
    LobbyRoomData room{.OwnerId = 1, .MaxCarInRoom = 2};
    room.AddMember(Peer(1));
    room.LockSlot(1, 1, true);

    EXPECT_FALSE(room.AddMember(Peer(2)));
    EXPECT_FALSE(room.AddBot(New<PvPBotData>({.BotID = 5})));
    EXPECT_EQ(room.GetMemberCount(), 1);
    EXPECT_TRUE(room.BotDatas.IsEmpty());
}

TEST(LobbyRoom, OnlyTheOwnerLocksAndOnlySeatsThatExist) {
    LobbyRoomData room{.OwnerId = 1, .MaxCarInRoom = 6};
    EXPECT_FALSE(room.LockRoom(2, true));
    EXPECT_FALSE(room.LockSlot(2, 0, true));
    for (const int index : {-1, 6, 2'000'000'000}) EXPECT_FALSE(room.LockSlot(1, index, true));
    EXPECT_TRUE(room.Slots.IsEmpty());

    EXPECT_TRUE(room.LockSlot(1, 5, true));
    ASSERT_EQ(room.Slots.Count(), 6);
    EXPECT_EQ(room.Slots[4]->ClientId, -1);
    EXPECT_EQ(room.Slots[5]->State, LobbySlotState::Lock);
}

TEST(LobbyRoom, ALeavingOwnerFreesTheSeatAndHandsTheRoomOn) {
    LobbyRoomData room{.OwnerId = 1, .MaxCarInRoom = 3};
    for (const int id : {1, 2, 3}) room.AddMember(Peer(id));
    ASSERT_TRUE(room.IsRoomFull());

    EXPECT_TRUE(room.RemoveMember(1));
    EXPECT_FALSE(room.RemoveMember(1));
    EXPECT_EQ(room.OwnerId, 2);
    EXPECT_TRUE(room.AddMember(Peer(4)));
    EXPECT_EQ(room.Slots[0]->ClientId, 4);
}

}  // namespace
}  // namespace data
