/*
 * Runs a server and up to two clients in one process over loopback and checks that the clients end
 * up with the state the server holds. The server writes synced values and makes client calls on
 * its own lantern, while the clients hold copies that note each hook and call in order, so one
 * string shows both what arrived and when. Clients reach the server's state only through calls,
 * which it obeys for the owner alone. Nothing arrives at once, so each test lets time run between
 * an act and its check.
 */
#include <cmath>
#include <limits>

#include "engine/core/describe.h"
#include "engine/math/random.h"
#include "engine/net/bad_network.h"
#include "engine/netplay/network_client.h"
#include "engine/netplay/network_server.h"
#include "engine/netplay/network_time.h"
#include "engine/netplay/remote_call.h"
#include "engine/netplay/synced.h"
#include "engine/scene/instantiate.h"
#include "tests/support/engine_test.h"

namespace engine {

/// Keeps a note of all that happens to it.
class Lantern : public NetworkBehaviour {
public:
    DESCRIBED(Lantern);

    // ShowLight runs on a copy when a new value arrives. A copy made late starts from false too,
    // so it also notes "light false>true" if the light is already on.
    SyncedVariable<bool> IsLit{this, false, &Lantern::ShowLight};
    SyncedVariable<float> Swing{this, 0, Changes::Constant};
    SyncedDictionary<int, String> Moths{this};
    ServerCall<bool> Switch{this, &Lantern::ServeSwitch};
    ServerCall<float> Push{this, &Lantern::ServePush, Delivery::Unreliable};
    ClientCall<int, String> Flash{this, &Lantern::ShowFlashes};

    // Each entry ends with a space, and so do the expected strings.
    std::string Notes;

private:
    void ShowLight(bool old, bool now) { Notes += fmt::format("light {}>{} ", old, now); }
    // Runs on the server. The write to the synced variable is what carries the result back to
    // every copy.
    void ServeSwitch(bool isOn) { IsLit = isOn; }
    void ServePush(float angle) { Swing = angle; }
    void ShowFlashes(int count, String colour) { Notes += fmt::format("{} {} ", count, colour.Str()); }
    void WhenOwnershipGained() override { Notes += "mine "; }
    void WhenOwnershipLost() override { Notes += "lost "; }
};
DESCRIBE(Lantern);

// Writes and reads must match field for field, as the bytes carry only what Serialize puts there.
struct Greeting {
    void Serialize(NetDataWriter& writer) const { writer.Put(Number); }
    void Deserialize(NetDataReader& reader) { reader.Read(Number); }

    float Number = 0;
};

namespace {

class NetplayTest : public test::EngineTest {
protected:
    struct Player {
        // Both callbacks capture this, so a Player must stay where it was built.
        explicit Player(Weak<Lantern> original) {
            Client.AddTemplate<Lantern>(original, [this](Weak<Lantern> copy) { Copy = copy; });
            Client.OnConnected = [this] { Client.Ready(); };
        }

        NetworkClient Client;
        Weak<Lantern> Copy;
    };

    // A fixed seed makes Random give the same numbers on each run.
    NetplayTest() { Random::Seed(5); }

    // Returns void because ASSERT_TRUE needs it. The extra half second leaves time for Ready and
    // for the objects that are already spawned to reach the client.
    void Join(Player& player) {
        player.Client.Connect("127.0.0.1", Server.Port());
        ASSERT_TRUE(RunUntil([&] { return player.Client.IsConnected(); }, 5));
        RunSeconds(0.5);
    }

    // With the default, empty connection the lantern has no owner.
    Weak<Lantern> SpawnLantern(NetworkServer::Connection owner = {}) {
        const auto lantern = Instantiate(Original);
        Server.Spawn(lantern, owner);
        return lantern;
    }

    // Must stay above the players: members are built in order, and Ann and Bob take this as their
    // template.
    Weak<Lantern> Original = SceneObject::CreateDetached("Lantern")->Add<Lantern>();
    // Port 0 lets the system choose a free port, which Join then asks for.
    NetworkServer Server{0};
    Player Ann{Original}, Bob{Original};
};

TEST_F(NetplayTest, EveryClientSeesWhatTheServerKeeps) {
    Join(Ann);
    const auto lantern = SpawnLantern();
    lantern->Moths.Set(7, "Grey");
    RunSeconds(0.2);
    ASSERT_TRUE(Ann.Copy);
    // Changes to the dictionary leave no note, and IsLit still has its first value.
    EXPECT_EQ(Ann.Copy->Notes, "");

    lantern->IsLit = true;
    lantern->Moths.Set(7, "White");
    lantern->Moths.Set(8, "Brown");
    RunSeconds(0.2);
    // Removed just before Bob joins, so he must never get moth 7, while Ann must lose the one she
    // has.
    lantern->Moths.Remove(7);
    Join(Bob);  // Late: it gets everything at once.
    for (const auto& copy : {Ann.Copy, Bob.Copy}) {
        EXPECT_EQ(copy->Notes, "light false>true ");
        EXPECT_EQ(copy->Moths.Items().Keys(), List<int>{8});
        EXPECT_EQ(copy->Moths.Items()[8], "Brown");
    }

    Destroy(lantern->GetObject());
    RunSeconds(0.2);
    EXPECT_FALSE(Ann.Copy || Bob.Copy);
}

TEST_F(NetplayTest, ALatecomerIsToldMoreThanAClientMaySay) {
    const auto lantern = SpawnLantern();
    // The values alone come to 6000 * 4 = 24000 characters, all owed to Ann as she joins.
    constexpr int Many = 6000;
    for (int moth = 0; moth < Many; ++moth) lantern->Moths.Set(moth, "Grey");
    Join(Ann);
    ASSERT_TRUE(Ann.Copy);
    EXPECT_EQ(Ann.Copy->Moths.Items().Count(), Many);
}

TEST_F(NetplayTest, OnlyTheOwnerMayCallTheServer) {
    Join(Ann);
    Join(Bob);
    // Ann joined first, so she is connection 0 and Bob is 1.
    const auto lantern = SpawnLantern(Server.Connections()[0]);
    RunSeconds(0.2);
    Bob.Copy->Switch(true);
    RunSeconds(0.2);
    EXPECT_FALSE(lantern->IsLit);
    Ann.Copy->Switch(true);
    RunSeconds(0.2);
    EXPECT_TRUE(lantern->IsLit);

    Server.SetOwner(lantern, Server.Connections()[1]);
    Ann.Copy->Switch(false);  // On its way while the owner changes.
    RunSeconds(0.2);
    EXPECT_TRUE(lantern->IsLit);
    // Ann's late call is judged by the owner at its arrival, by then Bob, so no second light
    // change shows up here.
    EXPECT_EQ(Ann.Copy->Notes, "mine light false>true lost ");
    EXPECT_EQ(Bob.Copy->Notes, "light false>true mine ");

    Bob.Client.Disconnect();
    RunSeconds(0.2);
    EXPECT_FALSE(Bob.Copy);
    // The lantern outlives its owner's connection and is left without one. Bob does not get it
    // back by joining again, so his new copy notes no "mine".
    EXPECT_FALSE(lantern->Owner());
    Join(Bob);
    EXPECT_EQ(Bob.Copy->Notes, "light false>true ");
}

TEST_F(NetplayTest, TheServerCallsAllOrAllButTheOwnerOrOne) {
    Join(Ann);
    Join(Bob);
    const auto lantern = SpawnLantern(Server.Connections()[0]);
    // Called before the clients have a copy: the spawn has to arrive first and the calls in their
    // order after it.
    lantern->Flash(300, "red");
    lantern->Flash.ToAllButOwner(-1, "green");
    lantern->Flash.To(Server.Connections()[0], 2, "blue");
    RunSeconds(0.2);
    EXPECT_EQ(Ann.Copy->Notes, "mine 300 red 2 blue ");
    EXPECT_EQ(Bob.Copy->Notes, "300 red -1 green ");
}

TEST_F(NetplayTest, TheClocksAgreeOnABadNetwork) {
    Ann.Client.SetConditions({.DelaySeconds = 0.06, .JitterSeconds = 0.03, .LossShare = 0.05});
    Join(Ann);
    RunSeconds(1);
    double latest = 0;
    for (int frame = 0; frame < 1200; ++frame) {
        RunFrames();
        // Corrections to the clock may slow it down but never turn it back.
        EXPECT_GE(Ann.Client.Now(), latest);
        latest = Ann.Client.Now();
        ASSERT_NEAR(latest, Server.Now(), 2 / 60.0) << frame;
    }
    // Two ways of 0.06 s make 0.12 s before any jitter; the check admits 0.13 to 0.19 s.
    EXPECT_NEAR(Ann.Client.RoundTripSeconds(), 0.16, 0.03);
}

// Its own clock has stood still if the device has slept meanwhile.
TEST_F(NetplayTest, AClientThatComesBackAsksForTheTimeAnew) {
    Join(Ann);
    const double before = Ann.Client.Now();
    EXPECT_TRUE(Ann.Client.KnowsTime());
    Ann.Client.Disconnect();
    RunSeconds(0.2);
    Ann.Client.Connect("127.0.0.1", Server.Port());
    EXPECT_FALSE(Ann.Client.KnowsTime());
    // Until the server answers, the clock stays exactly where it stood before the break.
    EXPECT_EQ(Ann.Client.Now(), before);
    RunSeconds(1);
    EXPECT_NEAR(Ann.Client.Now(), Server.Now(), 0.05);
}

TEST_F(NetplayTest, TheLastOfManyChangesArrives) {
    // The jitter is larger than the delay, so packets can overtake each other as well as get lost.
    Ann.Client.SetConditions({.DelaySeconds = 0.02, .JitterSeconds = 0.1, .LossShare = 0.5});
    Join(Ann);
    const auto lantern = SpawnLantern();
    for (int round = 1; round <= 10; ++round) {
        for (int frame = 0; frame < 20; ++frame) {
            // Round 3, frame 19 gives 319. No value comes twice, so a match can only mean the last
            // one.
            lantern->Swing = static_cast<float>(round * 100 + frame);
            RunFrames();
        }
        ASSERT_TRUE(RunUntil([&] { return Ann.Copy && Ann.Copy->Swing == lantern->Swing; }, 10));
        // Time for stragglers: an older value that arrives late must not replace the newer one.
        RunSeconds(0.3);
        EXPECT_EQ(Ann.Copy->Swing, lantern->Swing);
    }
}

TEST_F(NetplayTest, ImpossibleNumbersAreDroppedAndNonsenseEndsTheConnection) {
    std::vector<float> greetings;
    Server.Handle<Greeting>(
        [&](NetworkServer::Connection, Greeting greeting) { greetings.push_back(greeting.Number); });
    Join(Ann);
    // Infinity is dropped before the handler sees it, but the connection lives on and delivers the
    // 1.5 behind it.
    Ann.Client.Send(Greeting{std::numeric_limits<float>::infinity()});
    Ann.Client.Send(Greeting{1.5F});
    RunSeconds(0.2);
    EXPECT_EQ(greetings, std::vector{1.5F});

    for (int seed = 0; seed < 50; ++seed) {
        Link stranger;
        const auto server = stranger.Connect("127.0.0.1", Server.Port());
        RunUntil([&] { return stranger.Poll().has_value(); }, 5);
        RandomGenerator random(seed);
        // Ends only when the stranger's link is no longer connected, so the server has to hang up
        // on each of the 50 seeds.
        while (server->State() == LinkState::Connected) {
            Bytes nonsense(random.Range(1, 40));
            for (auto& each : nonsense) each = static_cast<std::uint8_t>(random.NextBits());
            server->Send(nonsense, Delivery::ReliableOrdered);
            RunFrames();
        }
    }
    EXPECT_TRUE(Ann.Client.IsConnected());
}

}  // namespace
}  // namespace engine
