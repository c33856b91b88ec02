// What a player can do to the others with a program in place of the game. The honest ones play real games.

#include <chrono>
#include <deque>

#include <arpa/inet.h>
#include <fmt/core.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include "data/packets/social_packets.h"
#include "data/records/account/account.h"
#include "data/records/api/api_list.h"
#include "data/records/enums/social_enums.h"
#include "data/records/matchmaking/match_settings.h"
#include "data/records/social/chat.h"
#include "engine/content/content.h"
#include "engine/json/json_convert.h"
#include "engine/net/http.h"
#include "engine/platform/child_process.h"
#include "engine/platform/platform.h"
#include "engine/scene/engine.h"
#include "engine/text/parse.h"
#include "engine/text/strings.h"
#include "services/settings/deployment.h"
#include "standin/database.h"
#include "standin/game_server.h"
#include "tests/driver/account.h"
#include "tests/driver/conductor.h"
#include "tests/standin/matchmaking/linked_player.h"
#include "tests/support/silent_crowd.h"

namespace driver {
namespace {

using services::Deployment::Get;
using Seconds = std::chrono::duration<double>;

/// The server as a program of its own, on the real clock.
class BesiegedServer : public testing::Test {
protected:
    BesiegedServer() {
        Content::Mount(Platform::ReadOnlyFolder() / "content");
        Url = _server.ReadLine();
        Port = ToNumber<int>(Url.substr(Url.rfind(':') + 1));
    }

    struct Talker {
        std::unique_ptr<Link> Way = std::make_unique<Link>();
        Shared<LinkPeer> Server;
        int Heard = 0;
    };
    Talker Enter(const std::string& name) {
        NetDataWriter greeting;
        greeting.Put(SocialPackets::Greeting{Get("SocialKey"), Token(name)});
        Talker talker;
        talker.Server = talker.Way->Connect("127.0.0.1", Port, greeting.Data());
        return talker;
    }
    template <class... Values>
    static void Send(const Talker& talker, LiteNetClientInOutType code, const Values&... values) {
        NetDataWriter packet;
        packet.PutAll(code, values...);
        talker.Server->Send(packet.Data(), Delivery::ReliableOrdered);
    }
    static void Say(const Talker& talker, const std::string& text) {
        Send(talker, LiteNetClientInOutType::SendNewChatToServer, SocialPackets::WorldHub,
             SocialPackets::Sized(ChatItemData{.Message = text, .messageType = MessageType::Text}));
    }

    std::string Token(const std::string& device) {
        const GetAccessTokenRequestData request{
            .deviceId = device, .clientId = Get("ClientId"), .secretKey = Get("SecretKey")};
        Http::Request call{.Url = Url + "/" + std::string(ApiList::GetToken), .TimeoutSeconds = 20};
        call.Verb = Http::Method::Post;
        call.Headers["Content-Type"] = "application/json";
        call.Body = ToJson(request);
        const auto reply = Http::Send(call);
        WaitFor([&] { return reply.IsDone(); });
        return Json::Parse(reply.Result().Body).AsText();
    }

    /// How long it has taken.
    template <class Condition>
    double WaitFor(Condition condition) {
        const auto began = std::chrono::steady_clock::now();
        const auto passed = [&] { return Seconds(std::chrono::steady_clock::now() - began).count(); };
        while (!condition() && passed() < 30) {
            _engine.RunFrame(0.001);
            if (Besiege) Besiege();
        }
        return passed();
    }
    static bool Hears(Talker& talker) {
        while (const auto event = talker.Way->Poll()) talker.Heard += event->Type == LinkEvent::Received;
        return talker.Heard > 0;
    }

    std::function<void()> Besiege;  ///< Goes on while the honest players wait.
    std::string Url;
    int Port = 0;

private:
    Engine _engine;
    test::TemporaryFolder _data;
    ChildProcess _server{{ProgramBesideThis("tessaloon-server"), "--port", "0", "--data-dir", _data.Path()}};
};

TEST_F(BesiegedServer, AnswersCallsWhileOthersNeverFinishTheirs) {
    constexpr int Slow = 1500, AtOnce = 20;
    sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(static_cast<std::uint16_t>(Port))};
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    std::deque<int> sockets;
    const auto begin = [&] {
        sockets.push_back(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0));
        connect(sockets.back(), reinterpret_cast<const sockaddr*>(&address), sizeof address);
    };
    while (sockets.size() < Slow) begin();
    // A letter now and then, and again from the start where the server has hung up.
    Besiege = [&] {
        for (int turn = 0; turn < AtOnce; ++turn) {
            const int next = sockets.front();
            sockets.pop_front();
            const bool isOpen = send(next, "X", 1, MSG_NOSIGNAL) > 0 || errno == EAGAIN;
            isOpen ? sockets.push_back(next) : (close(next), begin());
        }
    };
    for (int call = 0; call < 2; ++call) {
        EXPECT_LT(WaitFor([&] { return !Token("Ann").empty(); }), 10);
    }
    for (const int each : sockets) close(each);
}

TEST_F(BesiegedServer, LetsPlayersChatWhateverAnotherSends) {
    test::SilentCrowd crowd(Port, 2000);
    Besiege = [&] { crowd.Push(); };
    auto ann = Enter("Ann"), ben = Enter("Ben"), eve = Enter("Eve");
    const auto isIn = [](const Talker& talker) { return talker.Server->State() == LinkState::Connected; };
    EXPECT_LT(WaitFor([&] {
                  for (auto* const talker : {&ann, &ben, &eve}) Hears(*talker);
                  return isIn(ann) && isIn(ben) && isIn(eve);
              }),
              3);

    std::string hubs;
    for (int hub = 0; hub < 9300; ++hub) hubs += "Global;";
    for (int packet = 0; packet < 5; ++packet) Send(eve, LiteNetClientInOutType::SendRequestListChatFromServer, hubs);
    Say(ann, "Hello!");
    EXPECT_LT(WaitFor([&] { return Hears(ben); }), 1);
}

/// For an account that has just been made so.
std::string TokenOn(standin::GameServer& server, const std::string& device, const AccountWishes& wishes) {
    AddAccount(server, device, wishes);
    const GetAccessTokenRequestData request{
        .deviceId = device, .clientId = Get("ClientId"), .secretKey = Get("SecretKey")};
    const auto answer = server.Answer({.Route = std::string(ApiList::GetToken), .Body = ToJson(request)});
    return Json::Parse(answer.JsonText).AsText();
}

/// The time of the car in that seat, as a game has it.
double TimeOf(const std::string& results, int seat) {
    for (const auto& line : Strings::Split(results, "\n")) {
        const auto words = Strings::Split(line, " ");
        if (words.front() == std::to_string(seat)) return std::stod(words.back());
    }
    throw Failure("There is no such car");
}

// Too far for any track, and as far as only the players' games can tell that it is not true.
TEST(HostilePlayer, DoesNotWinARaceByItsWord) {
    for (const auto* const lie : {"lie 3e38", "lie 1000"}) {
        SCOPED_TRACE(lie);
        Conductor conductor;
        const std::vector<std::string> players{"Ann", "Ben", "Eve"};
        for (const auto& player : players) conductor.AddPlayer(player);
        constexpr int Map = 0, Bots = 1;
        conductor.StartMatch(Map, Bots, players);
        for (const auto& player : players) conductor.Do(player, "play");
        conductor.Do("Eve", "wait-start");
        for (const auto* const error : {"DISCONNECTED", "Ping failed", "Reconnect"})
            conductor.Do("Eve", fmt::format("allow-error \"{}\"", error));
        conductor.Do("Eve", lie);
        conductor.Do("Ann", "wait-finish");
        conductor.Do("Ben", "wait-finish");
        conductor.RunSeconds(20);
        const auto results = conductor.Do("Ann", "print-results");
        EXPECT_EQ(results, conductor.Do("Ben", "print-results"));
        EXPECT_GT(TimeOf(results, 2), 0.8 * TimeOf(results, 0));
    }
}

TEST(HostilePlayer, TakesNobodyTheMatchServers) {
    Conductor conductor;
    conductor.StartServer();
    conductor.AddPlayer("Ann");
    conductor.GiveAccount("Ann", {.Level = 12, .OnlineRaces = 5});
    conductor.Do("Ann", "launch-menu");
    conductor.Do("Ann", "connect");

    standin::LinkedPlayer eve;
    eve.Token = TokenOn(conductor.Server(), "Eve's device", {.Level = 12, .OnlineRaces = 5});
    eve.Connect(conductor.Server().Port());
    const auto order = [&](ClientCommand command, const auto&... values) {
        conductor.RunSeconds(0.1);
        eve.Do(command, values...);
        conductor.RunSeconds(0.1);
        eve.Listen();
    };
    for (int race = 0; race < 25; ++race) {
        eve.Forget();
        order(ClientCommand::CreateLobby, LobbySettingData{.MaxVehicle = 5,
                                                           .NumberOfLaps = 2,
                                                           .MapId = -1,
                                                           .RaceId = -1,
                                                           .NetMultiPlayMode = NetMultiPlayMode::Classic});
        order(ClientCommand::ForceStartLobbyMatch, 0);
        order(ClientCommand::ReadyStartGame);
        for (int wait = 0; wait < 50 && !eve.HasHeard(ClientRemote::StartGame); ++wait)
            order(ClientCommand::GetLobbyList);
        EXPECT_TRUE(eve.HasHeard(ClientRemote::StartGame));
        order(ClientCommand::LeaveLobbyRoom);
    }
    conductor.Do("Ann", "search-match");
    conductor.Do("Ann", "wait-race");
}

}  // namespace
}  // namespace driver
