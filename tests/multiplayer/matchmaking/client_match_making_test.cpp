#include "multiplayer/matchmaking/client_match_making.h"

#include "data/packets/client_remote.h"
#include "data/packets/mm_utilities.h"
#include "data/records/lobby/lobby_requests.h"
#include "data/records/matchmaking/lobby.h"
#include "data/records/social/chat.h"
#include "data/rules/player/new_account.h"
#include "engine/net/link.h"
#include "engine/platform/device.h"
#include "engine/platform/preferences.h"
#include "multiplayer/matchmaking/region_ping.h"
#include "net/store/player.h"
#include "services/events/loading_events.h"
#include "services/multiplayer/multiplay_data.h"
#include "services/multiplayer/multiplay_event_manager.h"
#include "services/race/game_static.h"
#include "services/user/load_scene_data.h"
#include "services/user/user_data.h"
#include "tests/support/game/root_test.h"

namespace multiplayer {
namespace {

namespace Bridge = MultiplayEventManager;
using testing::ElementsAre;

/// The client against a server whose part the test plays.
class ClientMatchMakingTest : public test::RootTest {
protected:
    void SetUp() override {
        test::RootTest::SetUp();
        Device::SetNetworkReachability(Reachability::None);  // So that it doesn't ask the game server for a token.
        DataManagerStatic::SetPlayerData(Rules::MakeNewAccount("device", DateTime::UtcNow()));
        GameStatic::Setting()->MatchmakerAddress = "127.0.0.1";
        GameStatic::Setting()->MatchmakerPort = Server.Port();
        Spawn<ClientBehaviour>();

        Bridge::OnConnectToServerSuccess += [this] { Story += "connected "; };
        Bridge::OnConnectToServerFailed += [this](ConnectSeverFailedReason reason) { Story += EnumName(reason) + " "; };
        Bridge::OnDisconnectedToServer += [this] { Story += "disconnected "; };
        Bridge::OnFailFindStableServer += [this] { Story += "no good server "; };
        EventManager::LoadNewScene.Set(
            [this](Shared<LoadSceneData> scene) { Story += "loads " + scene->SceneName.Str() + " "; });
    }

    void Run(double seconds = 0.1) {
        for (double end = seconds; end > 0; end -= FrameSeconds) {
            RunFrames();
            while (const auto event = Server.Poll()) {
                if (event->Type == LinkEvent::Requested) (Game = event->Peer)->Accept();
                if (event->Type == LinkEvent::Received)
                    Commands.push_back(static_cast<ClientCommand>(event->Data.at(1)));
            }
        }
    }
    template <class... Values>
    void Tell(ClientRemote code, const Values&... values) {
        NetDataWriter packet;
        packet.PutAll(Header::Matchmaker, code, values...);
        Game->Send(packet.Data(), Delivery::ReliableOrdered);
        Run();
    }
    static Shared<Client> Member(int id) {
        const auto client = New<Client>("account");
        client->Id = id;
        client->ChangeProfile(New<NetProfileData>({.Name = "Driver", .RankId = 1}));
        client->ChangeCar(New<NetVehicleInfo>());
        return client;
    }
    void Connect() {
        Bridge::Call_StartConnect();
        Run(0.3);
        Tell(ClientRemote::Init, Member(7));
    }
    /// Asks for a room and comes into it.
    void Enter(const Shared<Lobby>& room) {
        Bridge::SendServer_JoinLobbyRoom(New<JoinRoomRequestData>({.RoomId = room->Id}));
        Tell(ClientRemote::EnterLobby, room);
    }
    std::string TakeStory() { return std::exchange(Story, {}); }

    engine::Link Server;
    Shared<LinkPeer> Game;
    std::vector<ClientCommand> Commands;
    std::string Story;
};

TEST_F(ClientMatchMakingTest, ARefusalLeavesTheScreensTheirHandlers) {
    for (const auto& [refusal, story] : {std::pair(ClientRemote::FailInitByServerFull, "ServerFull "),
                                         std::pair(ClientRemote::IsNotLastVersion, "OldVersion ")}) {
        Bridge::Call_StartConnect();
        Run(0.3);
        Tell(refusal);
        Run(1);
        EXPECT_EQ(TakeStory(), story);
    }

    Connect();
    EXPECT_EQ(TakeStory(), "connected ");
    Connect();  // Again, which only sends the player's record.
    EXPECT_EQ(TakeStory(), "connected connected ");
    EXPECT_THAT(Commands, ElementsAre(ClientCommand::UpdateProfile));

    Game->Disconnect();
    Run(0.3);
    EXPECT_EQ(TakeStory(), "disconnected ");
}

// As on the way back from a race, during which the connection has been lost.
TEST_F(ClientMatchMakingTest, ANewAttemptIsNotTakenForTheConnectionThatHasJustEnded) {
    for (int frames = 1; frames < 8; ++frames) {
        SCOPED_TRACE(frames);
        Connect();
        Game->Disconnect();
        Server.Service();
        RunFrames(frames);
        TakeStory();
        Connect();
        EXPECT_EQ(TakeStory(), "connected ");
    }
}

// The log stays free of errors, or the test would fail.
TEST_F(ClientMatchMakingTest, ATapInTheFrameThatLosesTheConnectionIsNoFault) {
    Connect();
    Game->Disconnect();
    Server.Service();
    for (int frame = 0; frame < 8; ++frame) {
        Guarded("A tap", [] { Bridge::SendServer_OnClientReady(true); });
        RunFrames();
    }
    EXPECT_EQ(TakeStory(), "connected disconnected ");
}

TEST_F(ClientMatchMakingTest, AMessageThatMakesNoSenseEndsTheConnectionAndStartsNothing) {
    const std::vector<std::pair<ClientRemote, std::string>> nonsense{{ClientRemote::StartGame, "packet"},
                                                                     {ClientRemote::PromoteToOwner, "packet"},
                                                                     {ClientRemote{14}, "no message 14"}};
    for (const auto& [code, error] : nonsense) {
        SCOPED_TRACE(EnumName(code));
        Connect();
        Enter(New<Lobby>());
        TakeStory();
        Tell(code, 0);
        Run(0.3);
        EXPECT_EQ(TakeStory(), "disconnected ");
        Errors.Expect(error);
    }
}

TEST_F(ClientMatchMakingTest, ARoomsCopyFollowsTheServers) {
    Connect();
    const auto room = New<Lobby>();
    room->Id = 3;
    room->ChangeMaxVehicle(4);
    room->Add(Member(7));
    Enter(room);
    Tell(ClientRemote::ClientJoin, Member(8));
    Tell(ClientRemote::AddBot, Bot(30, Member(0)->Data));
    Tell(ClientRemote::SetReadyStatus, 8, true, LobbyState::Waiting);
    const auto copy = MultiplayData::CurrentLobbyRoomData();
    EXPECT_EQ(copy->Members().Count(), 3);
    EXPECT_EQ(copy->MemberStates()[8], MemberState::Ready);
    copy->CurrentLobbyChatData.Add(nullptr);

    Bridge::OnClientLeaveLobbyRoom += [this](Shared<Client> client) { Story += fmt::format("{} left ", client->Id); };
    TakeStory();
    Tell(ClientRemote::PromoteToOwner, 8, 7);
    EXPECT_EQ(copy->OwnerId(), 8);
    EXPECT_EQ(TakeStory(), "7 left ");
    Tell(ClientRemote::UpdateLobbySetting, room);
    EXPECT_EQ(MultiplayData::CurrentLobbyRoomData()->Members().Count(), 1);
    EXPECT_EQ(MultiplayData::GetRoomChatData().Count(), 1) << "What has been said stays";
}

// They were on their way when the player left.
TEST_F(ClientMatchMakingTest, MessagesAboutARoomOrSearchThatThePlayerHasLeftAreDropped) {
    Bridge::OnUpdateLobbyRoomData += [this](Shared<Lobby>) { Story += "room "; };
    Bridge::OnUpdateRankLobbyRoomData += [this](Shared<Lobby>) { Story += "search "; };
    Bridge::OnFindRankMatchSuccess += [this](Shared<Lobby>, int) { Story += "found "; };
    Connect();
    const auto room = New<Lobby>();
    room->ChangeMaxVehicle(4);
    room->Add(Member(8));
    room->Add(Member(7));
    for (const bool isSearch : {false, true}) {
        if (isSearch) {
            Tell(ClientRemote::CheckConnection, 1, String("127.0.0.1"));
            Bridge::SendServer_FindRankMatch(New<RankSettingInfo>());
            Bridge::SendServer_QuitRankRoom();
        } else {
            Enter(room);
            MultiplayData::SetCurrentLobbyRoomData(nullptr);
            Bridge::SendServer_QuitLobbyRoom();
        }
        TakeStory();
        Tell(ClientRemote::EnterLobby, room);
        Tell(ClientRemote::EnterRankRoom, room, 1000);
        Tell(ClientRemote::UpdateLobbySetting, room);
        Tell(ClientRemote::ClientLeave, 8);
        Tell(ClientRemote::KickOutOfLobby, 7);
        Tell(ClientRemote::SetReadyStatus, 8, true, LobbyState::Waiting);
        Tell(ClientRemote::ChatMessage, MM_Utilities::ToByteArray(ChatItemData{.hubName = "Room"}));
        Tell(ClientRemote::AddRankBot, Bot(30, Member(0)->Data));
        Tell(ClientRemote::ClientLeaveRankRoom, 8);
        Tell(ClientRemote::StartGame, ConnectionInfo{"127.0.0.1", 4321}, LobbySettingData(), String(), String());
        EXPECT_EQ(TakeStory(), "");
        EXPECT_FALSE(MultiplayData::CurrentLobbyRoomData());
    }
    Enter(room);
    EXPECT_TRUE(MultiplayData::CurrentLobbyRoomData()) << "The next one counts";
}

TEST_F(ClientMatchMakingTest, AStartLeadsIntoTheRaceOfTheRoom) {
    Connect();
    const auto room = New<Lobby>();
    room->ChangeMaxVehicle(4);
    room->ChangeMap(-1, -1);
    room->Add(Member(8));
    room->Add(Member(7));
    Enter(room);
    TakeStory();
    GameStatic::SetRace({.Mode = ModePlay::Elimination});
    const LobbySettingData settings{.NumberOfLaps = 3, .MapId = 1, .RaceId = 1};
    Tell(ClientRemote::StartGame, ConnectionInfo{"127.0.0.1", 4321}, settings, String("play"), String("secret"));
    EXPECT_EQ(TakeStory(), "loads GamePlayBoostrap ");
    const auto& race = GameStatic::Race();
    EXPECT_TRUE(race.IsFromRoom());
    EXPECT_EQ(race.Mode, ModePlay::Standard) << "And not the mode of the last race";
    EXPECT_EQ(race.PlayerVehicleId, 1);
    EXPECT_EQ(race.LapCount, 3);
    EXPECT_EQ(race.MirrorPort, 4321);
    EXPECT_EQ(race.MatchToken, "secret");
    EXPECT_EQ(race.LobbyMembers.Count(), 2);
    EXPECT_EQ(MultiplayData::CurrentLobbyRoomData()->MapId(), 1);
}

TEST_F(ClientMatchMakingTest, RequestsWaitUntilTheRegionsAreMeasured) {
    Connect();
    Bridge::SendServer_FindRankMatch(New<RankSettingInfo>());
    Bridge::OnRefreshListLobbyRoom();  // Takes the place of the one that waits.
    Run();
    EXPECT_THAT(Commands, ElementsAre());
    Tell(ClientRemote::CheckConnection, 1, String("127.0.0.1"));
    EXPECT_THAT(Commands, ElementsAre(ClientCommand::SendConnectionMeasurement, ClientCommand::GetLobbyList));
}

TEST_F(ClientMatchMakingTest, ARequestThatWaitsEndsWithItsConnection) {
    Connect();
    Bridge::SendServer_FindRankMatch(New<RankSettingInfo>());
    Game->Disconnect();
    Run(0.3);
    Connect();
    Tell(ClientRemote::CheckConnection, 1, String("127.0.0.1"));
    EXPECT_THAT(Commands, ElementsAre(ClientCommand::SendConnectionMeasurement));
}

TEST_F(ClientMatchMakingTest, AMeasurementSaysNothingAboutALaterConnection) {
    Connect();
    Tell(ClientRemote::CheckConnection, 1, String("127.0.0.9"));  // Nobody answers there.
    Game->Disconnect();
    Run(0.3);
    Connect();
    TakeStory();
    Run(7);
    EXPECT_EQ(TakeStory(), "");
}

TEST_F(ClientMatchMakingTest, TheBestRegionIsRememberedForItsNetwork) {
    Connect();
    Tell(ClientRemote::SetPublicIPAddress, String("1.2.3.4"));
    Client_MatchMaking::HandleConnectionMeasurement({{"far", 501}, {"near", 80}, {"as near", 80}});
    EXPECT_EQ(GameStatic::Current().ServerGamePlayAddress, "near");
    EXPECT_EQ(Preferences::GetString("BestServer_1.2.3.4"), "near");

    // It is no longer offered, so that all are measured anew.
    Tell(ClientRemote::CheckConnection, 1, String("127.0.0.1"));
    EXPECT_EQ(Preferences::GetString("BestServer_1.2.3.4"), "127.0.0.1");

    TakeStory();
    Client_MatchMaking::HandleConnectionMeasurement({{"far", 501}, {"farther", 900}});
    Run();
    EXPECT_EQ(TakeStory(), "no good server ");
}

TEST_F(ClientMatchMakingTest, APingWithoutAnAnswerCountsAsASecond) {
    Connect();
    const auto results = PingHelper::PingMultipleIPs({"127.0.0.1", "127.0.0.9"}, 2, {});
    Run(4);
    ASSERT_TRUE(results.IsDone());
    EXPECT_EQ(results.Result()["127.0.0.1"], 250);
    EXPECT_EQ(results.Result()["127.0.0.9"], 1000);
    EXPECT_THROW(Await(PingHelper::PingMultipleIPs({"127.0.0.1", "127.0.0.1"}, 1, {})), KeyError);
}

}  // namespace
}  // namespace multiplayer
