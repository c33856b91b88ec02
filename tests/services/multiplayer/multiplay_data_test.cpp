/*
 * Queries the multiplayer data first with no lobby, where ids come back as -1 and muting does
 * nothing harmful, then with a lobby that holds a bot and the local player. Also checks the region
 * name derived from the server's address.
 */
#include "services/multiplayer/multiplay_data.h"

#include "services/multiplayer/multiplay_event_manager.h"
#include "services/race/game_mode_controller.h"
#include "services/race/game_static.h"
#include "tests/support/game/root_test.h"

namespace services {
namespace {

using MultiplayBridge = test::RootTest;

TEST_F(MultiplayBridge, AnswersForTheCurrentLobbyAndSafelyWithoutOne) {
    using namespace MultiplayData;
    MuteClientInLobby("noisy");
    EXPECT_EQ(LobbyId(), -1);
    EXPECT_EQ(GetMyVehicleId(), -1);
    EXPECT_FALSE(IsClientRoomOwner());
    EXPECT_EQ(CurrentRankLobbyRoomData()->MapId(), -1);

    const auto lobby = New<Lobby>();
    lobby->SettingData()->MaxVehicle = 4;
    lobby->AddBot(New<Bot>(1, New<MatchParticipantData>()));
    const auto me = New<Client>("me");
    me->Id = 12;
    lobby->Add(me);
    SetCurrentLobbyRoomData(lobby);
    // A different object from the one in the lobby, so the player has to be matched by the name
    // "me" and not by identity.
    SetClientData(New<Client>("me"));
    EXPECT_EQ(GetMyVehicleId(), 1);
    EXPECT_FALSE(IsClientRoomOwner());
    // Ownership depends on the bridge's peer id, which has to equal the 12 given to the lobby's
    // client.
    MultiplayEventManager::GetClientPeerId += [] { return 12; };
    EXPECT_TRUE(IsClientRoomOwner());

    MuteClientInLobby("noisy");
    MuteClientInLobby("noisy");
    UnmuteClientInLobby("noisy");
    // Mutes are counted: two mutes and one unmute leave one in force. Clearing drops whatever
    // remains.
    EXPECT_TRUE(IsClientBeingMuted("noisy"));
    ClearLobbyMutedClients();
    EXPECT_FALSE(IsClientBeingMuted("noisy"));
}

TEST_F(MultiplayBridge, NamesTheRegionOfAKnownAddress) {
    EXPECT_EQ(GameStatic::ServerGamePlayName(), "None");
    GameStatic::Current().ServerGamePlayAddress = "127.0.0.3";
    EXPECT_EQ(GameStatic::ServerGamePlayName(), "SG");
}

}  // namespace
}  // namespace services
