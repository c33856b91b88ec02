#include "tests/multiplayer/server/match_server_test.h"

#include "data/rules/race/race_limits.h"
#include "engine/core/application.h"
#include "engine/math/random.h"
#include "engine/netplay/network_time.h"
#include "multiplayer/match/game_master.h"
#include "multiplayer/match/herald.h"
#include "spare/multiplayer/server/server_client_client_message.h"
#include "tests/support/silent_crowd.h"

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
}

TEST_F(MatchServerTest, RefusesWhatNoCarCanDo) {
    using enum stub::Herald::Call;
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
    EXPECT_NEAR(car->_startNetTime.Get(), GameMaster::Instance()->RaceStartTime, 0.1) << "Nobody has told its start";

    const double start = GameMaster::Instance()->RaceStartTime;
    Claim(own, Start, static_cast<float>(start + 4));
    RunSeconds(0.2);
    EXPECT_LT(car->_startNetTime.Get(), start + 1) << "A device that sleeps over the start wins from behind";
}

TEST_F(MatchServerTest, APlayerWhoSaysTooMuchHoldsUpNobody) {
    using enum stub::Herald::Call;
    Join(Ann, "ann");
    Join(Bob, "bob");
    Announce(Ann, 0);
    Announce(Bob, 2);
    RunSeconds(10);
    const auto own = *std::ranges::find_if(Bob.Heralds, [](const auto& each) { return each->NetworkId == 2; });
    const auto car = GameMaster::Instance()->Heralds()[2];
    for (int count = 0; count < 3; ++count) Claim(own, Achievement, std::uint8_t{3}, 3e38f);
    for (int count = 0; count < 12'000; ++count) Claim(own, Nitro);
    RunSeconds(1);
    for (int frame = 0; frame < 600; ++frame) {
        for (int call = 0; call < 10; ++call) {
            Claim(own, Nitro);
            Claim(own, Emote, std::uint8_t{2});
            Claim(own, Input, InputPayload(Tick(20 * frame + call), 0));
        }
        RunFrames();
    }
    EXPECT_TRUE(Bob.Client.IsConnected());
    EXPECT_LT(car->_recordCommandsSync.Items().Values().Sum([](const auto& each) { return each.Count(); }), 1000);
    EXPECT_EQ(car->_achivementsSync.Items()[3]->_units, Rules::MostAchievementUnits);

    Bob.Client.Disconnect();
    RunSeconds(0.2);
    EXPECT_TRUE(Ann.Owns(2)) << "Ann hears no more of the server";
    Bob.Heralds.clear();
    Join(Bob, "bob");
    EXPECT_EQ(Bob.Heralds.size(), 4U) << "Bob cannot come back";
}

TEST_F(MatchServerTest, RefusesAFinishWithoutTheWay) {
    using enum stub::Herald::Call;
    constexpr int Lap = 1000;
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
