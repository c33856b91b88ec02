#include "data/records/matchmaking/lobby.h"

#include <gtest/gtest.h>

namespace data {
namespace {

Shared<Client> Racer(int id) {
    const auto client = New<Client>("account");
    client->Id = id;
    client->ChangeProfile(New<NetProfileData>({.Name = "Ada"}));
    client->ChangeCar(New<NetVehicleInfo>());
    return client;
}

/// Clients 10 and 11, with bot 50 between them.
Shared<Lobby> FullLobby() {
    const auto lobby = New<Lobby>();
    lobby->ChangeMaxVehicle(3);
    lobby->Add(Racer(10));
    lobby->AddBot(New<Bot>(50, Racer(0)->Data));
    lobby->Add(Racer(11));
    return lobby;
}

template <class T>
Bytes PacketOf(const T& record) {
    NetDataWriter writer;
    writer.Put(record);
    return writer.Data();
}

TEST(Lobby, TheFirstClientOwnsItAndLeaversRenumberTheRest) {
    const auto lobby = FullLobby();
    lobby->Add(Racer(12));
    EXPECT_EQ(lobby->ClientCount(), 2);
    EXPECT_EQ(lobby->OwnerId(), 10);

    lobby->Remove(50);
    lobby->RemoveBot(11);
    EXPECT_EQ(lobby->Members().Count(), 3);

    lobby->RemoveBot(50);
    EXPECT_EQ(lobby->GetMemberByNetworkId(1)->Data->NetWorkId, 1);
    lobby->Remove(10);
    EXPECT_EQ(lobby->GetMemberByNetworkId(0)->Data->NetWorkId, 0);
    EXPECT_FALSE(lobby->MemberStates().ContainsKey(10));
}

TEST(Lobby, OnlyAClientCanOwnItAndANewOwnerIsNotReady) {
    const auto lobby = FullLobby();
    lobby->SetLobbyState(LobbyState::Waiting);
    lobby->SetReadyStatus(11, true);
    lobby->ChangeRoomOwner(11);
    EXPECT_EQ(lobby->MemberStates()[11], MemberState::NotReady);
    lobby->ChangeRoomOwner(50);
    EXPECT_FALSE(lobby->Owner);
}

TEST(Lobby, TakesAtLeastOneCar) {
    const auto lobby = FullLobby();
    lobby->ChangeMaxVehicle(0);
    EXPECT_EQ(lobby->MaxVehicleCount(), 1);
    EXPECT_THROW(Lobby().ChangeMaxVehicle(0), ArgumentError);
}

TEST(Lobby, ACloneHasItsOwnSettingsAndMembersButTheSameOwnerAndCars) {
    const auto lobby = FullLobby();
    const auto copy = lobby->Clone();
    copy->ChangeMap(2, 3);
    copy->Members()[0]->Data->ProfileData->Name = "Bea";

    EXPECT_EQ(lobby->MapId(), 0);
    EXPECT_EQ(lobby->Members()[0]->Data->ProfileData->Name, "Ada");
    EXPECT_EQ(copy->Owner, lobby->Owner);
    EXPECT_EQ(copy->Members()[1]->Data->VehicleData, lobby->Members()[1]->Data->VehicleData);
}

TEST(Lobby, AnEmptyOneHasTheAgreedLayout) {
    Lobby lobby;
    lobby.Id = 5;
    lobby.State = LobbyState::Playing;
    lobby.UpdateSetting(New<LobbySettingData>({"a", 6, 2, 1, 3, 4, NetMultiPlayMode::Rocket, true}));
    EXPECT_EQ(PacketOf(lobby), (Bytes{5, 0, 0, 0, 2, 0, 'a', 6,   2,   1,   0,   0, 0, 3, 0, 0, 0, 4, 0, 0,
                                      0, 4, 1, 0, 0, 0, 0,   255, 255, 255, 255, 0, 0, 0, 0, 2, 0, 0, 0}));
}

TEST(Lobby, SurvivesAPacketAndRejectsEveryTruncation) {
    const auto lobby = FullLobby();
    *lobby->Owner->Data->VehicleData = {.Category = CarType::All,
                                        .AdaptiveAccelerationPresets = {{90, 12}},
                                        .Accessories = {"rim", nullptr},
                                        .Abilities = {NetAbility::GetAbilityById(265)},
                                        .CombatSkillLevel = 4};
    const Bytes packet = PacketOf(lobby);

    const auto read = NetDataReader(packet).Get<Shared<Lobby>>();
    EXPECT_EQ(PacketOf(read), packet);
    EXPECT_EQ(read->BotCount(), 1);
    EXPECT_EQ(read->Owner->Data->VehicleData->Category, CarType::All);
    EXPECT_EQ(read->Owner->Data->VehicleData->Abilities[0]->Id, NetAbility::Identity::Nitro);
    for (std::size_t size = 0; size < packet.size(); ++size) {
        EXPECT_THROW(NetDataReader(std::span(packet).first(size)).Get<Shared<Lobby>>(), FormatError);
    }
}

}  // namespace
}  // namespace data
