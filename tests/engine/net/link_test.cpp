/*
 * Tests connections between a server and a client link in one process, over real UDP sockets on
 * the loopback address. The fixture runs frames and polls both links, writing each event into a
 * diary as a line of text; the tests then wait for a line or compare whole diaries. Bad conditions
 * come from the link's own settings, from stray sockets that send junk, and from a crowd that
 * takes up places. EchoPing, which a listening link answers without a connection, comes last.
 */
#include "engine/net/link.h"

#include <thread>

#include "engine/math/random.h"
#include "engine/net/bad_network.h"
#include "engine/net/echo_ping.h"
#include "tests/support/allocation_counter.h"
#include "tests/support/engine_test.h"
#include "tests/support/silent_crowd.h"

namespace engine {
namespace {

Bytes BytesOf(std::string_view text) {
    return {text.begin(), text.end()};
}

class LinkTest : public test::EngineTest {
protected:
    // Runs after both links are constructed; what Random supplies from here on is the same in each
    // run.
    LinkTest() { Random::Seed(7); }

    /// Everything that has happened, as "Received hello".
    struct Diary {
        // Empties the link's queue. A line is the name of the event, a space and its data, so
        // "Connected " ends in a space. A disconnection adds the reason, another space and the
        // text, which may be empty.
        void Read(Link& link) {
            while (const auto event = link.Poll()) {
                // Indexed by the type of the event, so the order must match that of LinkEvent.
                static constexpr const char* Names[] = {"Requested", "Connected", "Disconnected", "Received", "Error"};
                auto line = std::string(Names[event->Type]) + " " + std::string(event->Data.begin(), event->Data.end());
                if (event->Type == LinkEvent::Disconnected) line += EnumName(event->Reason) + " " + event->Text;
                Lines.push_back(line);
                if (event->Type != LinkEvent::Requested) continue;
                // Holds the latest peer that asked, whether or not it is accepted.
                Peer = event->Peer;
                if (Accepts) Peer->Accept();
            }
        }
        bool Has(std::string_view line) const { return std::ranges::find(Lines, line) != Lines.end(); }

        std::vector<std::string> Lines;
        Shared<LinkPeer> Peer;
        bool Accepts = true;
    };

    // Reads both diaries before each look, so neither link's events pile up while the other is
    // watched. A line from earlier counts as seen at once, so a test that waits for the same line
    // twice has to clear the diary in between.
    bool RunUntilSeen(const Diary& diary, std::string_view line, double timeout = 60) {
        return RunUntil(
            [&] {
                AtServer.Read(Server);
                AtClient.Read(Client);
                return diary.Has(line);
            },
            timeout);
    }

    // The greeting reaches the server as the data of its Requested event.
    Shared<LinkPeer> Connect(std::string_view greeting = "") {
        return Client.Connect("127.0.0.1", Server.Port(), BytesOf(greeting));
    }

    Link Server{{.Host = "127.0.0.1"}};
    Link Client;
    // Declared after the links, so the peers held here are let go before the links are destroyed.
    Diary AtServer, AtClient;
};

TEST_F(LinkTest, AnAcceptedConnectionCarriesPacketsBothWays) {
    const auto server = Connect("Ann");
    // Sent before the connection stands, so it is dropped: the server's diary below has no such
    // line.
    server->Send(BytesOf("too early"), Delivery::ReliableOrdered);
    ASSERT_TRUE(RunUntilSeen(AtClient, "Connected "));
    server->Send(BytesOf("up"), Delivery::Unreliable);
    AtServer.Peer->Send(BytesOf("down"), Delivery::ReliableUnordered);
    // The packet sent just before still arrives ahead of the disconnection. The server reads
    // nothing more from this peer, so "up" does not appear in its diary.
    AtServer.Peer->Disconnect("Closing time");

    ASSERT_TRUE(RunUntilSeen(AtClient, "Disconnected ClosedByOther Closing time"));
    EXPECT_EQ(AtClient.Lines,
              (std::vector<std::string>{"Connected ", "Received down", "Disconnected ClosedByOther Closing time"}));
    EXPECT_EQ(AtServer.Lines, (std::vector<std::string>{"Requested Ann", "Disconnected ClosedHere "}));
    EXPECT_EQ(server->State(), LinkState::Disconnected);
}

TEST_F(LinkTest, AServerThatWasNamedIsKnownByItsDigitsToo) {
    const auto server = Client.Connect("localhost", Server.Port(), {});
    ASSERT_TRUE(RunUntilSeen(AtClient, "Connected "));
    // The end point holds the resolved address, not the name that was given.
    EXPECT_EQ(server->EndPoint(), fmt::format("127.0.0.1:{}", Server.Port()));
}

TEST_F(LinkTest, AConnectionAtRestAllocatesNothing) {
    Connect();
    ASSERT_TRUE(RunUntilSeen(AtClient, "Connected "));
    // The first three seconds let the connection settle, so that what is allocated at its start is
    // not counted.
    RunSeconds(3);
    const test::AllocationCounter counter;
    RunSeconds(3);
    EXPECT_EQ(counter.Allocations(), 0U);
}

TEST_F(LinkTest, ARequestThatNobodyAcceptsIsRefused) {
    AtServer.Accepts = false;
    Connect();
    // A request that is read and not accepted is refused soon after, long before a silent server
    // would be given up.
    EXPECT_TRUE(RunUntilSeen(AtClient, "Disconnected Refused ", 0.2));
    EXPECT_EQ(AtServer.Lines, std::vector<std::string>{"Requested "});
}

TEST_F(LinkTest, ASilentServerIsReportedWithinFiveSeconds) {
    // The temporary socket lends a port number and is gone after this statement, so nobody answers
    // there.
    Client.Connect("127.0.0.1", UdpSocket().Port());
    EXPECT_TRUE(RunUntilSeen(AtClient, "Disconnected Unreachable ", 5.1));

    Connect();
    ASSERT_TRUE(RunUntilSeen(AtClient, "Connected "));
    // Set on the client alone, yet both ends must notice the silence, the server at most a second
    // after the client.
    Client.SetConditions({.IsBlackout = true});
    EXPECT_TRUE(RunUntilSeen(AtClient, "Disconnected Silence ", 5.1));
    EXPECT_TRUE(RunUntilSeen(AtServer, "Disconnected Silence ", 1));
}

TEST_F(LinkTest, AConnectionOutlastsAnOutageThatEndsInTime) {
    for (const double seconds : {2.5, 3.0, 3.5, 4.0}) {
        Connect();
        ASSERT_TRUE(RunUntilSeen(AtClient, "Connected "));
        RunSeconds(1);
        Client.SetConditions({.IsBlackout = true});
        RunSeconds(seconds);
        Client.SetConditions({});
        // Waits six seconds beyond the outage, longer than the limit for silence, so a late
        // disconnection would still be caught.
        EXPECT_FALSE(RunUntilSeen(AtClient, "Disconnected Silence ", 6)) << seconds;
        EXPECT_FALSE(AtServer.Has("Disconnected Silence ")) << seconds;
        // Without this the next round would take the old "Connected " for its own.
        AtServer = AtClient = {};
    }
}

TEST_F(LinkTest, ReliablePacketsSurviveABadNetworkInOrder) {
    Client.SetConditions({.DelaySeconds = 0.075, .JitterSeconds = 0.03, .LossShare = 0.1});
    const auto server = Connect();
    ASSERT_TRUE(RunUntilSeen(AtClient, "Connected "));

    // The expected diary is built as the packets go out, so a lost, repeated or swapped number
    // makes it differ.
    std::vector<std::string> expected = {"Requested "};
    int unreliable = 0;
    for (int number = 0; number < 200; ++number) {
        server->Send(BytesOf(std::to_string(number)), Delivery::ReliableOrdered);
        server->Send(BytesOf("?"), Delivery::Unreliable);
        expected.push_back("Received " + std::to_string(number));
        RunFrames();
    }
    ASSERT_TRUE(RunUntilSeen(AtServer, "Received 199"));
    // Takes the unreliable packets out, which leaves the reliable ones to be compared in order.
    // With a tenth lost, about 180 of 200 arrive.
    unreliable = static_cast<int>(std::erase(AtServer.Lines, "Received ?"));
    EXPECT_EQ(AtServer.Lines, expected);
    EXPECT_NEAR(unreliable, 180, 15);
    // Accepts 0.15 to 0.25 seconds, of which two delays of 0.075 make up the least.
    EXPECT_NEAR(server->RoundTripSeconds(), 0.2, 0.05);
}

TEST_F(LinkTest, GarbageAndOversizedPacketsDoNoHarm) {
    const auto server = Connect();
    ASSERT_TRUE(RunUntilSeen(AtClient, "Connected "));
    // The packet is refused as a whole when it is sent, and the connection stays usable for the
    // last check.
    EXPECT_THROW(server->Send(Bytes(300'000), Delivery::ReliableOrdered), RangeError);

    UdpSocket stranger;
    RandomGenerator random(3);
    for (int count = 0; count < 2000; ++count) {
        // Lengths run from 0 to 59, so empty datagrams are among them.
        Bytes garbage(random.Range(0, 60));
        for (auto& each : garbage) each = static_cast<std::uint8_t>(random.NextBits());
        stranger.Send(*UdpAddress::Read("127.0.0.1", Server.Port()), garbage);
        // Lets the server read along, so that the garbage is handled and does not just overflow
        // the port.
        if (count % 100 == 0) RunFrames();
    }
    server->Send(BytesOf("still here"), Delivery::ReliableOrdered);
    EXPECT_TRUE(RunUntilSeen(AtServer, "Received still here"));
}

TEST_F(LinkTest, DatagramsThatAreTooLongHoldNobodyUp) {
    const auto server = Connect();
    ASSERT_TRUE(RunUntilSeen(AtClient, "Connected "));

    UdpSocket stranger;
    const Bytes tooLong(5000);
    for (int count = 0; count < 500; ++count) {  // More than can wait at the port.
        stranger.Send(*UdpAddress::Read("127.0.0.1", Server.Port()), tooLong);
        if (count % 10 == 0) RunFrames();
    }
    server->Send(BytesOf("no later"), Delivery::ReliableOrdered);
    // The short limit is the point: a server that stalled on the long datagrams would still
    // deliver, but later.
    EXPECT_TRUE(RunUntilSeen(AtServer, "Received no later", 0.3));
}

TEST_F(LinkTest, ConnectionsThatNeverSayWhoTheyAreKeepNobodyOut) {
    test::SilentCrowd crowd(Server.Port(), 300);
    // Gives the crowd a head start, so it is already there when Ann asks.
    for (int frame = 0; frame < 20; ++frame) {
        crowd.Push();
        RunFrames();
    }
    Connect("Ann");
    // The crowd pushes within the condition, because RunUntilSeen would let it rest while Ann
    // connects.
    EXPECT_TRUE(RunUntil(
        [&] {
            crowd.Push();
            AtServer.Read(Server);
            AtClient.Read(Client);
            return AtClient.Has("Connected ");
        },
        1));
}

TEST_F(LinkTest, AnAddressThatHasTakenAllPlacesMakesWayForAnother) {
    constexpr std::size_t Places = 8;
    test::SilentCrowd crowd(Server.Port(), Places, true);
    const auto push = [&] {
        crowd.Push();
        AtServer.Read(Server);
        AtClient.Read(Client);
    };
    // The diary accepts each request, so eight lines mean that the crowd holds all eight places.
    ASSERT_TRUE(RunUntil([&] {
        push();
        return AtServer.Lines.size() == Places;
    }));
    // A newcomer who is turned down must not cost anyone a place, so nobody may be closed at this
    // stage.
    AtServer.Accepts = false;
    Connect("a stranger");
    ASSERT_TRUE(RunUntilSeen(AtClient, "Disconnected Refused "));
    EXPECT_FALSE(AtServer.Has("Disconnected ClosedHere ")) << "Nobody makes way for whoever is not accepted";
    AtServer.Accepts = true;
    // The checks below count on the client's diary holding nothing but what follows.
    AtClient.Lines.clear();

    Connect("Ann");
    // The refusal is not expected, so this normally runs its full two seconds while the crowd
    // keeps trying to get back in.
    RunUntil(
        [&] {
            push();
            return AtClient.Has("Disconnected Refused ");
        },
        2);
    EXPECT_EQ(AtClient.Lines, std::vector<std::string>{"Connected "}) << "The crowd comes again, and gets no place";

    // With Ann this makes eight who ask from the client's side, against a crowd that also wants
    // all eight.
    for (std::size_t newcomer = 1; newcomer < Places; ++newcomer) Connect();
    RunUntil(
        [&] {
            push();
            return AtClient.Has("Disconnected ClosedByOther ");
        },
        10);
    // Each side ends with half of the places, so four connect, Ann included. Once shared evenly,
    // the places must stay as they are for the rest of the ten seconds.
    EXPECT_EQ(std::ranges::count(AtClient.Lines, "Connected "), Places / 2);
    EXPECT_FALSE(AtClient.Has("Disconnected ClosedByOther ")) << "Two crowds push each other out without end";
}

TEST_F(LinkTest, ALinkDoesNotConnectToItself) {
    Client.Connect("127.0.0.1", Client.Port());
    EXPECT_TRUE(RunUntilSeen(AtClient, "Disconnected Unreachable ", 1));
}

TEST_F(LinkTest, FindsAServerOfThisMachineByTheAddressThatStandsForAll) {
    Client.Connect("0.0.0.0", Server.Port());
    EXPECT_TRUE(RunUntilSeen(AtClient, "Connected "));
}

// Some tunnels carry no more, and do not say so.
TEST_F(LinkTest, GetsLongPacketsThroughAPathThatDropsLargeDatagrams) {
    constexpr std::size_t MostBytes = 1200;
    UdpSocket path;
    const auto server = *UdpAddress::Read("127.0.0.1", Server.Port());
    UdpAddress client;
    // Stands between the two links and passes datagrams on in both directions, dropping those
    // above 1200 bytes without a word. The client's address is learnt from its first datagram,
    // which comes before anything from the server.
    const auto carry = [&] {
        while (const auto datagram = path.Receive()) {
            const bool isFromServer = datagram->From == server;
            if (!isFromServer) client = datagram->From;
            if (datagram->Data.size() <= MostBytes) path.Send(isFromServer ? client : server, datagram->Data);
        }
    };
    const auto peer = Client.Connect("127.0.0.1", path.Port());
    // Nothing moves between the links unless carry is called, so this takes the place of
    // RunUntilSeen.
    const auto has = [&](const Diary& diary, const std::string& line) {
        return RunUntil(
            [&] {
                carry();
                AtServer.Read(Server);
                AtClient.Read(Client);
                return diary.Has(line);
            },
            5);
    };
    ASSERT_TRUE(has(AtClient, "Connected "));
    // At 1200 bytes or fewer per datagram, 5000 bytes need at least five.
    const std::string words(5000, 'w');
    peer->Send(BytesOf(words), Delivery::ReliableOrdered);
    AtServer.Peer->Send(BytesOf(words), Delivery::ReliableOrdered);
    EXPECT_TRUE(has(AtServer, "Received " + words));
    EXPECT_TRUE(has(AtClient, "Received " + words));
}

// The echo is already waiting when the sleep begins, and IsDone looks for it after the sleep. The
// ping must therefore leave out these 50 milliseconds; one more is allowed for rounding.
TEST(EchoPingTest, CountsNoFrameThatGoesOnAfterTheEcho) {
    using std::chrono::milliseconds;
    constexpr milliseconds frame(50);
    const Engine engine;
    Link server({.Host = "127.0.0.1"});
    // Taken before the ping starts, so the elapsed time covers the whole of it.
    const auto begun = std::chrono::steady_clock::now();
    EchoPing ping("127.0.0.1", server.Port());
    server.Service();
    std::this_thread::sleep_for(frame);
    ASSERT_TRUE(ping.IsDone());
    const auto elapsed = std::chrono::steady_clock::now() - begun;
    EXPECT_LE(milliseconds(ping.Milliseconds()), elapsed - frame + milliseconds(1));
}

TEST_F(LinkTest, AListeningLinkEchoes) {
    EchoPing ping("127.0.0.1", Server.Port());
    EXPECT_TRUE(RunUntil([&] { return ping.IsDone(); }, 0.1));
    EXPECT_LE(ping.Milliseconds(), 34);
    EchoPing named("localhost", Server.Port());
    EXPECT_TRUE(RunUntil([&] { return named.IsDone(); }, 0.1));
    EchoPing onAll("0.0.0.0", Server.Port());
    EXPECT_TRUE(RunUntil([&] { return onAll.IsDone(); }, 0.1));

    EchoPing nobody("127.0.0.1", UdpSocket().Port());
    RunSeconds(1);
    EXPECT_FALSE(nobody.IsDone());
    // The time stays at -1 as long as no echo has come.
    EXPECT_EQ(nobody.Milliseconds(), -1);
}

}  // namespace
}  // namespace engine
