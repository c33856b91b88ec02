#include "engine/core/application.h"
#include "engine/core/describe.h"
#include "engine/math/random.h"
#include "engine/netplay/network_client.h"
#include "engine/netplay/network_time.h"
#include "engine/netplay/remote_call.h"
#include "engine/netplay/synced.h"
#include "multiplayer/match/game_master.h"
#include "multiplayer/match/herald.h"
#include "multiplayer/server/server_network_manager.h"
#include "spare/multiplayer/server/server_client_client_message.h"
#include "tests/support/content/content_test.h"
#include "tests/support/silent_crowd.h"

/// What a client makes of the server's objects when it has no race. Only the names of the types must be the same.
namespace stub {

using namespace engine;

class ClientConnection : public NetworkBehaviour {
public:
    DESCRIBED(ClientConnection);

    SyncedVariable<std::int8_t> NetWorkId{this, -1};
    ClientCall<> RpcNetworkId{this, &ClientConnection::Announce};
    ServerCall<std::int8_t> CmdNetworkId{this, &ClientConnection::Ignore};

    bool IsAsked = false;

private:
    void Announce() { IsAsked = true; }
    void Ignore(std::int8_t) {}
};
DESCRIBE(ClientConnection, DESCRIBED_AS("StubClientConnection"));

/// Arguments that no type has checked.
struct Raw {
    void Serialize(NetDataWriter& writer) const { writer.Put(Data); }
    void Deserialize(NetDataReader&) {}

    Bytes Data;
};

class Herald : public NetworkBehaviour {
public:
    DESCRIBED(Herald);

    static constexpr int CallCount = 13;

    Herald() {
        for (int call = 0; call < CallCount; ++call) {
            Calls.push_back(std::make_unique<ServerCall<Raw>>(this, &Herald::Ignore));
        }
    }

    SyncedVariable<std::int8_t> NetworkId{this, -1};
    std::vector<std::unique_ptr<ServerCall<Raw>>> Calls;

private:
    void Ignore(Raw) {}
};
DESCRIBE(Herald, DESCRIBED_AS("StubHerald"));

}  // namespace stub

namespace multiplayer {
namespace {

struct Number {
    void Serialize(NetDataWriter& writer) const { writer.Put(Value); }
    void Deserialize(NetDataReader& reader) { reader.Read(Value); }

    int Value = 0;
};
struct Question : Number {};
struct News : Number {};
struct Answer : Number {
    News Convert() const { return {Value}; }
};

class MatchServerTest : public test::ContentTest {
protected:
    struct Guest {
        Guest() {
            Client.AddTemplate<stub::ClientConnection>(
                SceneObject::CreateDetached("Player")->Add<stub::ClientConnection>());
            Client.AddTemplate<stub::Herald>(SceneObject::CreateDetached("Relay")->Add<stub::Herald>(),
                                             [this](Weak<stub::Herald> herald) { Heralds.push_back(herald); });
            Client.OnConnected = [this] {
                Client.Ready();
                Client.WantPlayer();
            };
            Client.Handle<AllReadyMessage>([this](AllReadyMessage) { ++Starts; });
            Client.Handle<RequestSyncMessage>(
                [this](RequestSyncMessage message) { SyncTick = message.StartPauseTick; });
        }

        bool Owns(int seat) const {
            return std::ranges::any_of(
                Heralds, [&](const auto& each) { return each && each->NetworkId == seat && each->IsOwned(); });
        }

        NetworkClient Client;
        std::vector<Weak<stub::Herald>> Heralds;
        int Starts = 0;
        std::optional<Tick> SyncTick;
    };

    MatchServerTest() {
        Manager = ServerNetworkManager::Instance();
        auto seats = List<Shared<StartUp::SeatToken>>::New();
        seats.Add(New<StartUp::SeatToken>({.NetworkId = 0, .Token = "ann"}));
        seats.Add(New<StartUp::SeatToken>({.NetworkId = 2, .Token = "bob"}));
        Manager->StartServerGame(0, 2, 4, seats);
    }

    void Join(Guest& guest, std::string_view token) {
        guest.Client.Connect("127.0.0.1", Manager->Port(), Bytes(token.begin(), token.end()));
        RunSeconds(0.5);
    }
    /// As a client does once its race is there.
    void Announce(Guest& guest, int seat) {
        const auto player = guest.Client.Player().As<stub::ClientConnection>();
        ASSERT_TRUE(player && player->IsAsked);
        player->CmdNetworkId(static_cast<std::int8_t>(seat));
        RunSeconds(0.2);
        guest.Client.Send(OnClientSetNetworkIdMessage{.NetworkId = seat});
        RunSeconds(0.2);
    }

    Weak<SceneObject> Scene = LoadObjects(R"(
        - name: Match
          GameMaster: {heraldTemplate: 'template:match/Relay'}
          ControlAuthoritySystem: {}
          ServerNetworkManager: {playerTemplate: 'template:match/Player'}
    )");
    Weak<ServerNetworkManager> Manager;
    Guest Ann, Bob;
};

TEST_F(MatchServerTest, StartsOnceAllPlayersAreInTheirSeats) {
    Guest stranger;
    Join(stranger, "eve");
    EXPECT_FALSE(stranger.Client.IsConnected());

    Join(Ann, "ann");
    Join(Bob, "bob");
    Announce(Ann, 2);  // Not hers.
    Announce(Ann, 0);
    Announce(Ann, 0);  // Counts once.
    EXPECT_EQ(Ann.Starts, 0);
    Announce(Bob, 2);
    EXPECT_EQ(Ann.Starts, 1);
    EXPECT_EQ(Bob.Starts, 1);

    // The bots are driven by one of the two.
    EXPECT_TRUE(Ann.Owns(0) && !Ann.Owns(2) && Bob.Owns(2) && !Bob.Owns(0));
    EXPECT_TRUE(Ann.Owns(1) != Bob.Owns(1) && Ann.Owns(1) == Ann.Owns(3));
}

TEST_F(MatchServerTest, WaitsForAPlayerWhoIsOnTheWay) {
    Join(Ann, "ann");
    Join(Bob, "bob");
    // His seat is known a moment before he says that he is in it.
    Bob.Client.Player().As<stub::ClientConnection>()->CmdNetworkId(2);
    Announce(Ann, 0);
    EXPECT_EQ(Ann.Starts, 0);
    Announce(Bob, 2);
    EXPECT_EQ(Ann.Starts, 1);
    EXPECT_FALSE(Bob.SyncTick) << "He has missed nothing";
}

TEST_F(MatchServerTest, BotsDriveForAPlayerWhoIsAway) {
    Join(Ann, "ann");
    Announce(Ann, 0);
    RunSeconds(13);
    EXPECT_EQ(Ann.Starts, 0);
    RunSeconds(3);
    EXPECT_EQ(Ann.Starts, 1);
    EXPECT_TRUE(Ann.Owns(0) && Ann.Owns(1) && Ann.Owns(2) && Ann.Owns(3));

    // Late: from the start of the race on.
    Join(Bob, "bob");
    Announce(Bob, 2);
    ASSERT_TRUE(Bob.SyncTick);
    EXPECT_NEAR(*Bob.SyncTick - Tick::At(GameMaster::Instance()->RaceStartTime), 0, 1);
    EXPECT_FALSE(Bob.Owns(2));
    Bob.Client.Send(SyncCompleteMessage());
    RunSeconds(0.2);
    EXPECT_TRUE(Bob.Owns(2) && !Ann.Owns(2));

    RunSeconds(10);
    const auto gone = NetworkTick::Now();
    Bob.Client.Disconnect();
    RunSeconds(0.2);
    EXPECT_TRUE(Ann.Owns(2));
    Join(Bob, "bob");
    Announce(Bob, 2);
    EXPECT_NEAR(*Bob.SyncTick - gone, 0, 10);
}

TEST_F(MatchServerTest, APlayerWhoSendsNonsenseHarmsNobodyElse) {
    Join(Ann, "ann");
    Join(Bob, "bob");
    Announce(Ann, 0);
    Announce(Bob, 2);
    const auto car = GameMaster::Instance()->Heralds()[0];
    RandomGenerator random(9);
    for (int count = 0; count < 60; ++count) {
        if (!Bob.Client.IsConnected()) {  // Thrown out, and back again.
            Join(Bob, "bob");
            Announce(Bob, 2);
            Bob.Client.Send(SyncCompleteMessage());
            RunSeconds(0.2);
        }
        Bytes nonsense(random.Range(0, 10));
        for (auto& each : nonsense) each = static_cast<std::uint8_t>(random.NextBits());
        for (const auto& herald : std::vector(Bob.Heralds)) {
            if (herald) (*herald->Calls[random.Range(0, stub::Herald::CallCount)])({nonsense});
        }
        RunFrames(3);
    }
    RunSeconds(1);
    EXPECT_TRUE(Ann.Client.IsConnected() && Ann.Owns(0));
    EXPECT_FALSE(car->IsBot || car->_lastReceivedState.Get() || car->_startNetTime != 0.0F);
    EXPECT_TRUE(car->_recordCommandsSync.Items().IsEmpty());
    Errors.Expect("The object has no such call");  // Ann's stand-in knows none of those that the server passes on.
}

/// Has a client say something of a car's own with that number of `Herald`'s calls.
template <class... Values>
void Claim(const Weak<stub::Herald>& herald, int call, const Values&... values) {
    NetDataWriter claim;
    claim.PutAll(values...);
    (*herald->Calls[call])({claim.Data()});
}

TEST_F(MatchServerTest, RefusesWhatNoCarCanDo) {
    constexpr int State = 2, Finish = 11;
    Join(Ann, "ann");
    Join(Bob, "bob");
    Announce(Ann, 0);
    Announce(Bob, 2);
    RunSeconds(10);  // The cars race.
    const auto own = *std::ranges::find_if(Bob.Heralds, [](const auto& each) { return each->NetworkId == 2; });
    const auto car = GameMaster::Instance()->Heralds()[2];
    for (const float distance : {1e9f, 3e38f, -1e6f}) Claim(own, State, StatePayload{NetworkTick::Now(), distance, 50});
    Claim(own, State, StatePayload{NetworkTick::Now(), 100, 1e6f});
    Claim(own, Finish, static_cast<float>(NetworkTime::Now()));
    RunSeconds(0.2);
    EXPECT_FALSE(car->_lastReceivedState.Get());
    EXPECT_EQ(car->_finishNetRaceTime, 0.0f);

    RunSeconds(30);
    Claim(own, State, StatePayload{NetworkTick::Now(), 100, 50});
    Claim(own, Finish, static_cast<float>(NetworkTime::Now()));
    RunSeconds(0.2);
    EXPECT_TRUE(car->_lastReceivedState.Get());
    EXPECT_GT(car->_finishNetRaceTime, 0.0f);
}

TEST_F(MatchServerTest, RefusesAFinishWithoutTheWay) {
    constexpr int State = 2, Finish = 11, Lap = 1000;
    GameMaster::Instance()->Rules =
        New<StartUp::RaceRules>({.LapLength = Lap, .LapCount = 1, .TopSpeeds = {55, 55, 55, 55}});
    Join(Ann, "ann");
    Join(Bob, "bob");
    Announce(Ann, 0);
    Announce(Bob, 2);
    const auto own = *std::ranges::find_if(Bob.Heralds, [](const auto& each) { return each->NetworkId == 2; });
    const auto car = GameMaster::Instance()->Heralds()[2];
    RunSeconds(40);
    Claim(own, Finish, static_cast<float>(NetworkTime::Now()));
    RunSeconds(0.2);
    EXPECT_EQ(car->_finishNetRaceTime, 0.0f);

    for (float way = 0; way < Lap; way += 50) {
        Claim(own, State, StatePayload{NetworkTick::Now(), way, 50});
        RunSeconds(1);
    }
    const auto finish = static_cast<float>(NetworkTime::Now());
    Claim(own, Finish, finish - 4.5f);
    RunSeconds(0.2);
    EXPECT_NEAR(car->_finishNetRaceTime.Get(), finish, 1.1);
}

TEST_F(MatchServerTest, NobodyTakesTheOthersPlaces) {
    test::SilentCrowd crowd(Manager->Port(), 300);
    for (int frame = 0; frame < 20; ++frame) {
        crowd.Push();
        RunFrames();
    }
    std::vector<std::unique_ptr<Guest>> copies;
    for (int copy = 0; copy < 40; ++copy) Join(*copies.emplace_back(std::make_unique<Guest>()), "bob");
    const auto isIn = [](const auto& guest) { return guest->Client.IsConnected(); };
    EXPECT_EQ(std::ranges::count_if(copies, isIn), 1);
    Join(Ann, "ann");
    EXPECT_TRUE(Ann.Client.IsConnected());
}

TEST_F(MatchServerTest, PassesOneClientsAnswerOnToAnother) {
    NetworkServer server(0);
    std::vector<NetworkServer::Connection> joined;
    server.OnConnected = [&](const auto& connection) { joined.push_back(connection); };
    std::vector<int> heard;
    for (auto* const guest : {&Ann, &Bob}) {
        auto& client = guest->Client;
        client.OnConnected = [] {};
        client.Handle<Question>([&client](Question question) {
            for (const int factor : {2, 3}) client.Send(Answer{question.Value * factor});  // Only the first counts.
        });
        client.Handle<News>([&](News news) { heard.push_back(news.Value); });
        client.Connect("127.0.0.1", server.Port(), {});
        RunSeconds(0.3);
    }
    int passedOn = 0;
    ServerClientClientMessage<Question, Answer, News>(server, joined.at(0), joined.at(1), {21})
        .WithSendToReceiverAction([&] { ++passedOn; })
        .Send();
    Bob.Client.Send(Answer{1});  // He has not been asked.
    RunSeconds(0.5);
    EXPECT_THAT(heard, testing::ElementsAre(42));
    EXPECT_EQ(passedOn, 1);
}

TEST_F(MatchServerTest, EndsWhenNobodyComes) {
    RunSeconds(290);
    EXPECT_FALSE(Application::IsQuitting()) << "Some devices load for long";
    RunSeconds(11);
    EXPECT_TRUE(Application::IsQuitting());
}

TEST_F(MatchServerTest, EndsFifteenSecondsAfterTheLastPlayer) {
    Join(Ann, "ann");
    Announce(Ann, 0);
    Ann.Client.Disconnect();
    RunSeconds(14);
    EXPECT_FALSE(Application::IsQuitting());
    RunSeconds(2);
    EXPECT_TRUE(Application::IsQuitting());
}

}  // namespace
}  // namespace multiplayer
