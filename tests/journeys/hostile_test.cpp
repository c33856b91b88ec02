// What a player can do to the others with a program in place of the game. The honest ones play real games.

#include <chrono>
#include <deque>

#include <arpa/inet.h>
#include <fmt/core.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include "data/packets/mm_utilities.h"
#include "data/packets/social_packets.h"
#include "data/records/account/account.h"
#include "data/records/api/api_list.h"
#include "data/records/api/http_response.h"
#include "data/records/chests/chest_messages.h"
#include "data/records/chests/chest_reward.h"
#include "data/records/enums/social_enums.h"
#include "data/records/lobby/lobby_requests.h"
#include "data/records/matchmaking/lobby.h"
#include "data/records/matchmaking/match_settings.h"
#include "data/records/player/player_data.h"
#include "data/records/race/race_result.h"
#include "data/records/rank/rank_messages.h"
#include "data/records/social/chat.h"
#include "data/wire/protobuf_serializer.h"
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
#include "tests/support/full_disk.h"
#include "tests/support/silent_crowd.h"

namespace driver {
namespace {

using services::Deployment::Get;

/// A connection to the social server without a game.
class Talker {
public:
    Talker(int port, const std::string& token) {
        NetDataWriter greeting;
        greeting.Put(SocialPackets::Greeting{Get("SocialKey"), token});
        _server = _link->Connect("127.0.0.1", port, greeting.Data());
    }

    template <class... Values>
    void Send(LiteNetClientInOutType code, const Values&... values) const {
        NetDataWriter packet;
        packet.PutAll(code, values...);
        _server->Send(packet.Data(), Delivery::ReliableOrdered);
    }
    void Say(const std::string& text) const {
        Send(LiteNetClientInOutType::SendNewChatToServer, SocialPackets::WorldHub,
             SocialPackets::Sized(ChatItemData{.Message = text, .messageType = MessageType::Text}));
    }

    bool IsIn() {
        Listen();
        return _server->State() == LinkState::Connected;
    }
    /// How many packets have come so far.
    int Heard() {
        Listen();
        return _heard;
    }

private:
    void Listen() {
        while (const auto event = _link->Poll()) _heard += event->Type == LinkEvent::Received;
    }

    std::unique_ptr<Link> _link = std::make_unique<Link>();
    Shared<LinkPeer> _server;
    int _heard = 0;
};

GetAccessTokenRequestData SignIn(const std::string& device) {
    return {.deviceId = device, .clientId = Get("ClientId"), .secretKey = Get("SecretKey")};
}

/// Longer than any answer takes on a busy machine. Whoever is shut out waits for good.
constexpr std::chrono::seconds Patience(60);

/// The server as a program of its own, on the real clock.
class BesiegedServer : public testing::Test {
protected:
    BesiegedServer() {
        Content::Mount(Platform::ReadOnlyFolder() / "content");
        Url = _server.ReadLine();
        Port = ToNumber<int>(Url.substr(Url.rfind(':') + 1));
    }

    std::string Post(std::string_view route, const std::string& json, const std::string& token = {}) {
        Http::Request call{.Url = Url + "/" + std::string(route), .TimeoutSeconds = 50};
        call.Verb = Http::Method::Post;
        call.Headers["Content-Type"] = "application/json";
        call.Headers["Authorization"] = "Bearer " + token;
        call.Body = json;
        const auto reply = Http::Send(call);
        WaitFor([&] { return reply.IsDone(); });
        return reply.Result().Body;
    }
    std::string Token(const GetAccessTokenRequestData& request) {
        return Json::Parse(Post(ApiList::GetToken, ToJson(request))).AsText();
    }
    std::string Token(const std::string& device) { return Token(SignIn(device)); }
    Shared<PlayerData> PlayerOf(const std::string& token) {
        const auto reply = HttpResponse<Shared<Bytes>>::Parse(Post(ApiList::GetPlayerData, "{}", token));
        return ProtobufSerializer::Deserialize<Shared<PlayerData>>(*reply->data);
    }

    /// Whether it has come true.
    template <class Condition>
    bool WaitFor(Condition condition) {
        const auto deadline = std::chrono::steady_clock::now() + Patience;
        while (!condition()) {
            if (std::chrono::steady_clock::now() > deadline) return false;
            _engine.RunFrame(0.001);
            if (Besiege) Besiege();
        }
        return true;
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
    for (int call = 0; call < 2; ++call) EXPECT_NE(Token("Ann"), "");
    for (const int each : sockets) close(each);
}

TEST_F(BesiegedServer, LetsPlayersChatWhateverAnotherSends) {
    test::SilentCrowd crowd(Port, 2000);
    Besiege = [&] { crowd.Push(); };
    Talker ann(Port, Token("Ann")), ben(Port, Token("Ben")), eve(Port, Token("Eve"));
    EXPECT_TRUE(WaitFor([&] { return ann.IsIn() && ben.IsIn() && eve.IsIn(); }));

    std::string hubs;
    for (int hub = 0; hub < 9300; ++hub) hubs += "Global;";
    for (int packet = 0; packet < 5; ++packet) eve.Send(LiteNetClientInOutType::SendRequestListChatFromServer, hubs);
    eve.Say("Was that much?");  // Comes after all that she has asked for.
    ann.Say("Hello!");
    EXPECT_TRUE(WaitFor([&] { return ben.Heard() > 1 && eve.Heard() > 1; }));
    EXPECT_LT(eve.Heard(), 100) << "She has asked 46,500 times, and some news come by themselves";
}

TEST_F(BesiegedServer, PaysNobodyForWhatHasNotHappened) {
    auto asResident = SignIn("Eve");
    asResident.accountId = "resident-917x";
    asResident.isNew = true;
    const auto token = Token(asResident);
    const auto before = PlayerOf(token);
    EXPECT_NE(before->AccountId, asResident.accountId);

    const UpdateRaceResultRequestPvP win{
        .Qualified = true, .RaceInfo = New<RaceInfo>({.RaceTime = 60}), .FinishPosition = 1};
    OpenChestRequestData chest{.ChestAmount = 1, .ChestId = "3001", .IsOffline = true};
    chest.ChestRewards = List<Shared<ChestReward>>::New();
    for (int attempt = 0; attempt < 3; ++attempt) {
        for (const auto& [route, claim] :
             {std::pair(ApiList::UpdateRaceResultPvP, ToJson(win)), std::pair(ApiList::OpenChest, ToJson(chest))})
            EXPECT_NE(HttpResponse<>::Parse(Post(route, claim, token))->returnCode, ReturnCode::OK) << route;
    }
    EXPECT_EQ(ToJson(PlayerOf(token)), ToJson(before));
}

/// For an account that has just been made so.
std::string TokenOn(standin::GameServer& server, const std::string& device, const AccountWishes& wishes) {
    AddAccount(server, device, wishes);
    const auto answer = server.Answer({.Route = std::string(ApiList::GetToken), .Body = ToJson(SignIn(device))});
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
    for (const auto* const lie : {"lie 3e38 finished", "lie 1000"}) {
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

/// Two players of a server are on their way to a ranked race.
void SearchTogether(Conductor& conductor, const std::vector<std::string>& players) {
    conductor.StartServer();
    for (const auto& player : players) {
        conductor.AddPlayer(player);
        conductor.GiveAccount(player, {.Level = 12, .OnlineRaces = 5});
        conductor.Do(player, "launch-menu");
        conductor.Do(player, "connect");
    }
    for (const auto& player : players) conductor.Do(player, "search-match");
    for (const auto& player : players) conductor.Do(player, "wait-scene GamePlayBoostrap");
}

TEST(HostilePlayer, HasNoItemsWithoutBoxes) {
    Conductor conductor;
    SearchTogether(conductor, {"Ann", "Eve"});
    for (const auto* const command : {"wait-race", "wait-start"}) {
        for (const auto* const player : {"Ann", "Eve"}) conductor.Do(player, command);
    }
    for (const auto* const error : {"DISCONNECTED", "Ping failed", "Reconnect"})
        conductor.Do("Eve", fmt::format("allow-error \"{}\"", error));
    conductor.Do("Ann", "record-race");
    conductor.Do("Eve", "cheat");
    conductor.RunSeconds(40);

    int most = 0;
    for (const auto& line : Strings::Split(conductor.Do("Ann", "print-events"), "\n")) {
        const auto words = Strings::Split(line, " ");
        if (line.find("uses an item") != std::string::npos) most = std::max(most, ToNumber<int>(words.back()));
    }
    EXPECT_LT(most, 20);
}

// First with as much as the server bears, and then with more than that.
TEST(HostilePlayer, KeepsNobodyFromTheFinish) {
    Conductor conductor({.FramesPerSecond = 30});
    const std::vector<std::string> players{"Ann", "Ben", "Eve"};
    for (const auto& player : players) conductor.AddPlayer(player);
    constexpr int Map = 0, Bots = 1, Laps = 1;
    conductor.StartMatch(Map, Bots, players, Laps);
    for (const auto& player : players) conductor.Do(player, "play");
    conductor.Do("Eve", "wait-start");
    for (const auto* const player : {"Ben", "Eve"}) {
        for (const auto* const error : {"DISCONNECTED", "Ping failed", "Reconnect"})
            conductor.Do(player, fmt::format("allow-error \"{}\"", error));
    }
    for (const auto* const flood : {"flood 60", "flood 600"}) {
        conductor.Do("Eve", flood);
        conductor.RunSeconds(5);
        conductor.Do("Ben", "blackout 8");  // Has to be given all that has happened.
        conductor.RunSeconds(3);
    }
    for (const auto* const player : {"Ann", "Ben"}) conductor.Do(player, "wait-finish");
    conductor.RunSeconds(20);
    EXPECT_EQ(conductor.Do("Ann", "print-results"), conductor.Do("Ben", "print-results"));
}

TEST(HostilePlayer, MayDeleteTheAccountOnTheWayToTheRace) {
    Conductor conductor;
    SearchTogether(conductor, {"Ann", "Eve"});
    conductor.Server().Store().Delete(conductor.AccountOf("Eve")->Id());
    conductor.Do("Ann", "wait-race");
    conductor.Do("Eve", "wait-race");
    conductor.RunSeconds(3);
}

TEST(FullDisk, EndsNoServerAndLosesNoRace) {
    Conductor conductor;
    SearchTogether(conductor, {"Ann"});
    std::optional<test::FullDisk> disk(std::in_place);
    conductor.Do("Ann", "wait-race");
    conductor.RunSeconds(3);
    disk.reset();
    conductor.RunSeconds(3);
    EXPECT_TRUE(conductor.Server().Store().TakeMatch(conductor.AccountOf("Ann")->Id(), true));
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

TEST(HostilePlayer, LeavesTheMenuToThoseWhoDeclineToRace) {
    Conductor conductor;
    conductor.StartServer();
    conductor.AddPlayer("Ann");
    conductor.GiveAccount("Ann", {.Level = 12, .OnlineRaces = 5});
    conductor.Do("Ann", "launch-menu");
    conductor.RunSeconds(1);

    standin::LinkedPlayer owner;
    owner.Token = TokenOn(conductor.Server(), "Eve's device", {.Level = 12, .OnlineRaces = 5});
    owner.Connect(conductor.Server().Port());
    conductor.RunSeconds(0.2);
    owner.Do(ClientCommand::CreateLobby, LobbySettingData{.MaxVehicle = 5,
                                                          .NumberOfLaps = 2,
                                                          .MapId = -1,
                                                          .RaceId = -1,
                                                          .NetMultiPlayMode = NetMultiPlayMode::Classic});
    conductor.RunSeconds(0.2);
    owner.Listen();
    const int room = owner.Heard(ClientRemote::EnterLobby).Get<Shared<Lobby>>()->Id;
    Talker eve(conductor.Server().Port(), owner.Token);
    const auto invitation = New<LobbyInvitation>({room, {conductor.AccountOf("Ann")->Id()}, "Eve"});
    const auto pester = [&](int seconds) {
        for (int invitations = 0; invitations < 5 * seconds; ++invitations) {
            eve.Send(LiteNetClientInOutType::InviteClientToLobby, MM_Utilities::ToByteArray(invitation));
            conductor.RunSeconds(0.2);
        }
    };
    pester(2);
    conductor.Do("Ann", "tap CancelButton");
    pester(20);
    conductor.Do("Ann", "expect-no CancelButton");
}

}  // namespace
}  // namespace driver
