/*
 * Runs a link front and its clients in one process and checks who gets which peer and how a flood
 * of packets is worked off. Each test drives both ends by hand: the engine's frames let time pass,
 * Serve lets the front work, and Poll collects what has reached the client. Counter is the service
 * behind the front; its answers come back as packets, and it notes departures in a list that the
 * test owns.
 */
#include "standin/link_front.h"

#include <gmock/gmock.h>

#include "engine/net/net_data_reader.h"
#include "engine/scene/engine.h"

using namespace engine;
using ::testing::ElementsAre;

namespace {

/// Takes the greetings that begin with its letter, and answers each number with the next one.
class Counter : public standin::LinkService {
public:
    // Keeps a reference to the list, so the list has to outlive the front that owns this service.
    // The tests declare it before the front for that reason.
    Counter(char letter, std::vector<std::string>& events) : _letter(letter), _events(events) {}

    // False leaves the peer to the other services. True means that the greeting has been dealt
    // with, even if the peer was turned away: "b" is accepted, "ab" is refused by the first
    // service as too long, and "c" is taken by neither.
    bool Greet(const Shared<LinkPeer>& peer, const Bytes& greeting) override {
        if (greeting.empty() || greeting.front() != _letter) return false;
        greeting.size() == 1 ? peer->Accept() : peer->Disconnect("Too long");
        return true;
    }
    void Receive(const Shared<LinkPeer>& peer, const Bytes& packet) override {
        // The number takes two bytes, the low one first: {7, 0} is 7 and is answered with the
        // single byte 8. A shorter packet gets no answer.
        const auto number = NetDataReader(packet).Get<std::uint16_t>();
        peer->Send(Bytes{static_cast<std::uint8_t>(number + 1)}, Delivery::ReliableOrdered);
    }
    void Leave(const Shared<LinkPeer>&) override { _events.push_back(std::string("left ") + _letter); }

private:
    const char _letter;
    std::vector<std::string>& _events;
};

TEST(LinkFront, GivesEachPeerToTheServiceThatItGreetsAndSurvivesABadPacket) {
    Engine engine({.VirtualStart = DateTime::UtcNow()});
    std::vector<std::string> events;
    standin::LinkFront front("127.0.0.1", 0);
    front.Add(std::make_unique<Counter>('a', events));
    front.Add(std::make_unique<Counter>('b', events));

    Link link;
    const auto connect = [&](std::string_view greeting) {
        return link.Connect("127.0.0.1", front.Port(), Bytes(greeting.begin(), greeting.end()));
    };
    const auto run = [&] {
        for (int frame = 0; frame < 30; ++frame) {
            engine.RunFrame(0.02);
            front.Serve();
            while (const auto event = link.Poll()) {
                if (event->Type == LinkEvent::Received) events.push_back(std::to_string(event->Data.front()));
                if (event->Type == LinkEvent::Disconnected) events.push_back("refused " + event->Text);
            }
        }
    };
    const auto player = connect("b");
    connect("ab");
    connect("c");
    run();
    // "c" is refused without a reason, so its text ends after the space. The two refusals may come
    // in either order.
    EXPECT_THAT(events, ::testing::UnorderedElementsAre("refused Too long", "refused "));

    events.clear();
    player->Send(Bytes{1}, Delivery::ReliableOrdered);  // Too short for a number.
    player->Send(Bytes{7, 0}, Delivery::ReliableOrdered);
    run();
    EXPECT_THAT(events, ElementsAre("8"));
    player->Disconnect();
    run();
    EXPECT_THAT(events, ::testing::Contains("left b"));
    EXPECT_FALSE(front.HasPeers());
}

TEST(LinkFront, HandlesAFloodBitByBitAndInItsOrder) {
    Engine engine({.VirtualStart = DateTime::UtcNow()});
    std::vector<std::string> events;
    standin::LinkFront front("127.0.0.1", 0);
    front.Add(std::make_unique<Counter>('a', events));
    Link link;
    const auto player = link.Connect("127.0.0.1", front.Port(), Bytes{'a'});
    Bytes answers;
    std::size_t mostAtOnce = 0;
    // Serve stands between two frames, so questions can arrive before it and answers after it.
    // What one Poll loop collects is then the work of about one Serve.
    const auto run = [&] {
        for (int frame = 0; frame < 30; ++frame) {
            engine.RunFrame(0.02);
            front.Serve();
            engine.RunFrame(0.02);
            const auto before = answers.size();
            while (const auto event = link.Poll())
                answers.insert(answers.end(), event->Data.begin(), event->Data.end());
            mostAtOnce = std::max(mostAtOnce, answers.size() - before);
        }
    };
    run();

    Bytes expected;
    for (std::uint8_t number = 0; number < 50; ++number) {
        player->Send(Bytes{number, 0}, Delivery::ReliableOrdered);
        expected.push_back(number + 1);
    }
    run();
    EXPECT_EQ(answers, expected);
    // At no more than 10 answers a turn, the 50 questions take at least 5 of the 30 turns.
    EXPECT_LE(mostAtOnce, 10);

    // Nobody goes without an answer when many players of one address come at once.
    constexpr std::size_t Players = 7, Questions = 90;
    std::vector<Shared<LinkPeer>> town(Players);
    for (auto& each : town) each = link.Connect("127.0.0.1", front.Port(), Bytes{'a'});
    run();
    answers.clear();
    for (std::size_t question = 0; question < Questions; ++question) {
        for (const auto& each : town) each->Send(Bytes{1, 0}, Delivery::ReliableOrdered);
    }
    // The 7 players ask 630 questions, and three runs give 90 turns, so the front has to manage 7
    // answers a turn on average.
    for (int turn = 0; turn < 3; ++turn) run();
    EXPECT_EQ(answers.size(), Players * Questions);
}

}  // namespace
