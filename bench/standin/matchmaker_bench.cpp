// How soon the matchmaker answers while many play: 500 players in 100 rooms, all of whom do something now and then.

#include <algorithm>
#include <chrono>

#include <benchmark/benchmark.h>

#include "engine/core/log.h"
#include "engine/math/random.h"
#include "standin/matchmaking/bots.h"
#include "standin/matchmaking/matchmaker.h"
#include "tests/standin/matchmaking/linked_player.h"
#include "tests/support/game/sample_design.h"
#include "tests/support/temporary_folder.h"

namespace standin {
namespace {

using Clock = std::chrono::steady_clock;

// Room r holds the players from r * 5 to r * 5 + 4, the first of whom owns it: room 2 has owner 10
// and guests 11 to 14.
constexpr int RoomCount = 100;
constexpr int PlayersPerRoom = 5;

// Server and players take turns on one thread. In this class only AwaitAnswer calls Serve, so
// whatever the players send waits until somebody is awaited.
class CrowdedServer {
public:
    // The matchmaker has to be in place before the first Enrol, which waits for an answer, and all
    // players must be enrolled before Fill picks them by index.
    CrowdedServer() {
        Log::SetLevel(LogLevel::Error);
        test::InstallSampleDesign();
        _front.Add(std::make_unique<Matchmaker>(_options, _store, _tokens, _matches));
        for (int number = 0; number < RoomCount * PlayersPerRoom; ++number) Enrol("player " + std::to_string(number));
        for (int room = 0; room < RoomCount; ++room) Fill(room * PlayersPerRoom);
    }

    // Needs Range to leave out its upper bound: 500 players give an index from 0 to 499.
    LinkedPlayer& AnyPlayer() { return *_players[Random::Range(0, static_cast<int>(_players.size()))]; }

    /// The players' own time, which does not count.
    void LetAllListen() {
        for (const auto& player : _players) player->Listen();
    }
    /// In seconds.
    double AwaitAnswer(LinkedPlayer& player, ClientRemote code) {
        // The clock starts after the command was sent, so sending is not counted. There is no time
        // limit: an answer that never comes keeps the loop running.
        const auto start = Clock::now();
        while (!player.HasHeard(code)) {
            _front.Serve();
            player.Listen();
        }
        return std::chrono::duration<double>(Clock::now() - start).count();
    }

private:
    void Enrol(const std::string& name) {
        const auto account = Account::Create(name, {});
        account->Player->NickName = name;
        account->Player->TotalPvPRaceFinished = 5;
        _store.Save(account);
        auto& player = *_players.emplace_back(std::make_unique<LinkedPlayer>());
        // The token must be set before Connect, and waiting for Init makes the players join one
        // after another.
        player.Token = _tokens.Issue({name, name});
        player.Connect(_front.Port());
        AwaitAnswer(player, ClientRemote::Init);
    }
    void Fill(int first) {
        auto& owner = *_players[first];
        owner.Do(ClientCommand::CreateLobby, LobbySettingData{.MaxVehicle = PlayersPerRoom,
                                                              .NumberOfLaps = 2,
                                                              .MapId = -1,
                                                              .RaceId = -1,
                                                              .NetMultiPlayMode = NetMultiPlayMode::Classic});
        AwaitAnswer(owner, ClientRemote::EnterLobby);
        // The guests need the lobby's Id, which is known only from the owner's answer.
        const int room = owner.Heard(ClientRemote::EnterLobby).Get<Shared<Lobby>>()->Id;
        for (int guest = first + 1; guest < first + PlayersPerRoom; ++guest) {
            _players[guest]->Do(ClientCommand::JoinRoom, room);
            AwaitAnswer(*_players[guest], ClientRemote::EnterLobby);
            // AwaitAnswer lets just the one player listen, so here the others take in what has
            // reached them meanwhile.
            LetAllListen();
        }
    }

    // Members are destroyed in reverse order: the players go before the front, and the database
    // goes before the folder that its file lies in.
    Engine _engine;
    const test::TemporaryFolder _folder;
    const ServerOptions _options;
    Database _store{_folder.Path() / "server.sqlite"};
    Tokens _tokens;
    MatchAllocator _matches{{.DataFolder = _folder.Path()}};
    // Port 0 lets the system choose a free port, which Enrol then asks for.
    LinkFront _front{"127.0.0.1", 0};
    std::vector<std::unique_ptr<LinkedPlayer>> _players;
};

void FindsABot(benchmark::State& state) {
    const Engine engine;
    test::InstallSampleDesign();
    const auto account = Account::Create("player", {});
    const auto player = New<Client>("player");
    player->Data = ParticipantOf(*account, nullptr);
    Lobby room;
    room.SettingData()->MaxVehicle = PlayersPerRoom;
    room.Add(player);
    // The bot is not added to the room here; DoNotOptimize keeps the unused result from being
    // optimised away.
    for (auto _ : state) benchmark::DoNotOptimize(MakeBot(1, room));
}
BENCHMARK(FindsABot)->Unit(benchmark::kMillisecond);

/// While a tenth of the others change their readiness, one asks for something.
void MatchmakerAnswers(benchmark::State& state, ClientCommand command, ClientRemote answer) {
    CrowdedServer server;
    std::vector<double> seconds;
    for (auto _ : state) {
        // That makes 50 commands a round. The same player may be drawn twice, or be the one who
        // asks afterwards. Nothing serves these commands before AwaitAnswer, so they can weigh on
        // the measured answer.
        for (int other = 0; other < RoomCount * PlayersPerRoom / 10; ++other)
            server.AnyPlayer().Do(ClientCommand::SetReadyStatus, Random::Range(0, 2) == 1);
        auto& player = server.AnyPlayer();
        // An answer kept from an earlier round would end AwaitAnswer at once, with a time near
        // zero.
        player.Forget();
        command == ClientCommand::Chat
            ? player.Do(command,
                        MM_Utilities::ToByteArray(ChatItemData{.Message = "hi", .messageType = MessageType::Text}))
            : player.Do(command);
        seconds.push_back(server.AwaitAnswer(player, answer));
        state.PauseTiming();
        server.LetAllListen();
        state.ResumeTiming();
    }
    std::ranges::sort(seconds);
    // With 200 rounds these are the sorted entries 100 and 190, so nine times lie above the
    // second.
    state.counters["median ms"] = seconds[seconds.size() / 2] * 1000;
    state.counters["95 % ms"] = seconds[seconds.size() * 95 / 100] * 1000;
}
// With a fixed number of rounds the library need not call the function repeatedly to find one,
// which would build the crowd anew each time.
BENCHMARK_CAPTURE(MatchmakerAnswers, chat, ClientCommand::Chat, ClientRemote::ChatMessage)->Iterations(200);
BENCHMARK_CAPTURE(MatchmakerAnswers, list, ClientCommand::GetLobbyList, ClientRemote::UpdateListLobby)->Iterations(200);

}  // namespace
}  // namespace standin
