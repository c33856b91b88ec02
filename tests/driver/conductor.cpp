#include "tests/driver/conductor.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <sstream>

#include <fmt/core.h>

#include "app/programs/server_content.h"
#include "engine/math/random.h"
#include "engine/platform/uuid.h"
#include "engine/text/format.h"
#include "engine/text/strings.h"
#include "standin/game_server.h"
#include "tests/driver/account.h"
#include "tests/driver/conducted.h"
#include "tests/driver/crowd.h"
#include "tests/driver/rounds.h"
#include "tests/driver/script.h"
#include "tests/support/usual_start.h"

namespace driver {
namespace {

/// A player that takes so long for a frame hangs. Loading a race takes a second or two.
constexpr std::chrono::seconds FramePatience(120);

// A row of the table below. Run is a plain function pointer, so the lambdas there can't capture
// anything and get all they need as arguments.
struct ConductorCommand {
    std::string_view Name;
    std::string_view Arguments;
    std::string_view Help;
    void (*Run)(Conductor& conductor, Words& words);
};

constexpr ConductorCommand ConductorCommands[] = {
    {"player", "NAME [HOURS]", "start a game, on a device whose clock is so far ahead",
     [](Conductor& conductor, Words& words) {
         // Read in a statement of its own, because C++ leaves open which argument of a call is
         // evaluated first, and the name has to be taken before the number.
         const auto name = words.Text();
         conductor.AddPlayer(name, words.NumberOr(0));
     }},
    {"server", "[MOST]", "start a stand-in server for the games that come after it, which lets so many race online",
     [](Conductor& conductor, Words& words) {
         conductor.StartServer(static_cast<int>(words.NumberOr(standin::ServerOptions().MostOnline)));
     }},
    {"account", "NAME LEVEL [WISH...]", "give a game such an account on it, before it starts; see `run`",
     [](Conductor& conductor, Words& words) {
         const auto name = words.Text();
         conductor.GiveAccount(name, ReadWishes(words));
     }},
    {"freeze", "NAME SECONDS", "let one hang while the others go on",
     [](Conductor& conductor, Words& words) {
         const auto name = words.Text();
         conductor.Freeze(name, words.Number());
     }},
    {"kill", "NAME", "end one, as when its device dies",
     [](Conductor& conductor, Words& words) { conductor.Kill(words.Text()); }},
    {"as", "NAME COMMAND...", "what `run` has, for one game",
     [](Conductor& conductor, Words& words) {
         const auto name = words.Text();
         // The output goes in as an argument, not as the format, since braces in it, as JSON has
         // them, would be read as placeholders.
         fmt::print("{}", conductor.Do(name, words.Rest()));
     }},
    {"begin", "NAME COMMAND...", "the same without waiting for it, so that several games act in the same moment",
     [](Conductor& conductor, Words& words) {
         const auto name = words.Text();
         conductor.Begin(name, words.Rest());
     }},
    {"await", "NAME...", "until these games have done what they have begun",
     [](Conductor& conductor, Words& words) {
         while (!words.IsEmpty()) {
             // The games are awaited in the order given. One that is done already costs no step,
             // and its output is printed at once.
             const auto name = words.Text();
             while (conductor.IsBusy(name)) conductor.RunSeconds(1.0 / conductor.FramesPerSecond());
             fmt::print("{}", conductor.TakeOutput(name));
         }
     }},
    {"agree", "NAME...", "fail unless these games and the server hold the same state of their players",
     [](Conductor& conductor, Words& words) {
         while (!words.IsEmpty()) conductor.ExpectAgreement(words.Text());
     }},
    {"match", "MAP BOTS LAPS NAME...", "start a match server, and load its race in each game; 0 for the usual laps",
     [](Conductor& conductor, Words& words) {
         // Declarators separated by commas are evaluated from left to right, so the map is read
         // before the bots.
         const int map = static_cast<int>(words.Number()), bots = static_cast<int>(words.Number());
         const int laps = static_cast<int>(words.Number());
         std::vector<std::string> players;
         while (!words.IsEmpty()) players.push_back(words.Text());
         conductor.StartMatch(map, bots, players, laps);
     }},
    {"crowd", "SECONDS", "let three or four players do what players do with each other, and compare all at each rest",
     [](Conductor& conductor, Words& words) {
         for (const auto& [deed, times] : PlayCrowd(conductor, words.Number())) fmt::print("{} {}\n", times, deed);
     }},
    {"rounds", "COUNT",
     "lead a game round its menu, races and showroom over bad links, and print what it holds each time",
     [](Conductor& conductor, Words& words) {
         PlayRounds(conductor, static_cast<int>(words.Number()), [](const Census& census) {
             fmt::print("{}\n", census.ToString());
             // Each census is to appear when it is taken, even if the output goes to a pipe, which
             // is buffered.
             std::fflush(stdout);
         });
     }},
    {"seconds", "COUNT", "let time pass",
     [](Conductor& conductor, Words& words) { conductor.RunSeconds(words.Number()); }},
};

}  // namespace

/// One of the players, though nobody plays it.
class Conductor::MatchServer : public standin::MatchProcess {
public:
    // Adds the process as a player named after a running count, "match 1" first. Add returns when
    // the process stands before its first frame. MayEnd is set only after that, so a match server
    // that ends while it starts is still a failure.
    MatchServer(Conductor& conductor, std::vector<std::string> arguments, const std::vector<std::string>& records)
        : _conductor(conductor), _name(fmt::format("match {}", ++conductor._matchesStarted)) {
        constexpr int ServerFramesPerSecond = 30;
        conductor.Add(_name, ServerFramesPerSecond, std::move(arguments), 0, records);
        conductor.Find(_name).MayEnd = true;
    }
    // Leaves only the name behind. The server may drop a match while Step goes through the players
    // or AwaitTurn holds a reference to one, and erasing it here would pull the entry from under
    // them. The next Step erases it.
    ~MatchServer() override { _conductor._dismissed.push_back(_name); }

    // Goes by the entry and not by the process, so the answer changes when Step or Kill removes
    // the player.
    bool IsRunning() override { return _conductor._players.contains(_name); }

private:
    Conductor& _conductor;
    std::string _name;
};

Conductor::Conductor(Options options)
    : _options(options), _engine({.VirtualStart = options.Start.value_or(test::UsualStart())}) {
    Random::Seed(options.Seed);
    Uuid::Seed(options.Seed);
    _matches = std::make_unique<standin::MatchAllocator>(standin::MatchAllocator::Options{
        .DataFolder = _data.Path(), .Launch = std::bind_front(&Conductor::Launch, this)});
}

// Defined here because the unique_ptr members need the complete types of the server and the
// allocator to delete them.
Conductor::~Conductor() = default;

// Both the allocator for StartMatch and the server call this through a bound `this`, so the match
// servers of either take their frames in Step like any player.
std::unique_ptr<standin::MatchProcess> Conductor::Launch(std::vector<std::string> arguments,
                                                         const std::vector<std::string>& records) {
    return std::make_unique<MatchServer>(*this, std::move(arguments), records);
}

void Conductor::StartServer(int mostOnline) {
    // The old server has to go before a new one opens the same folder.
    _server.reset();
    const auto folder = _data.Path() / "server";
    Platform::Configure({.DataFolder = folder});
    Content::Mount(Platform::ReadOnlyFolder() / "content");
    standin::ServerOptions options{
        .DataFolder = folder, .MostOnline = mostOnline, .LaunchMatch = std::bind_front(&Conductor::Launch, this)};
    app::ReadServerContent(options);
    _server = std::make_unique<standin::GameServer>(options);
    _server->InstallDesign();
}

standin::GameServer& Conductor::Server() {
    if (!_server) throw Failure("This needs the command 'server' first");
    return *_server;
}

// The game itself tells which device it is, so it must have been added already. Do ends each line
// it returns with a line break, which Trim takes off before the text serves as an identifier.
void Conductor::GiveAccount(const std::string& name, const AccountWishes& wishes) {
    AddAccount(Server(), Strings::Trim(Do(name, "print-device")), wishes);
    if (!wishes.IsUnrated) Do(name, "rated");
}

// Looks the account up by device and takes the first one, so the device must have an account
// already.
Shared<standin::Account> Conductor::AccountOf(const std::string& name) {
    auto& store = Server().Store();
    return store.Load(store.AccountsOf(Strings::Trim(Do(name, "print-device"))).front());
}

void Conductor::ExpectAgreement(const std::string& name) {
    driver::ExpectAgreement(Server(), Do(name, "print-state"));
}

std::string Conductor::AccountDifference(const std::string& name) {
    // A witness made for this one look leaves the player's own witness alone, which WatchAccount
    // feeds frame by frame.
    return AccountWitness().Look(Server(), AskForAccount(name, Find(name)), AccountWitness::SecondsToAgree);
}

void Conductor::AddPlayer(const std::string& name, double hoursAhead) {
    std::vector<std::string> arguments{"--data-dir", _data.Path() / name};
    // The address is handed over only at the start of a process. A player added before StartServer
    // therefore runs without this server.
    if (_server) arguments.insert(arguments.end(), {"--server", _server->Url()});
    Add(name, _options.FramesPerSecond, std::move(arguments), hoursAhead);
}

// Starts the match, steps until its server listens, sends the players there, and then waits for
// the race in each game. The index of a player in the list is their seat, which also selects their
// token.
void Conductor::StartMatch(int map, int botCount, const std::vector<std::string>& players, int laps) {
    standin::MatchAllocator::Request request{.LobbyId = 1, .BotCount = botCount};
    for (int seat = 0; seat < std::ssize(players); ++seat) request.Players[seat] = players[seat];
    const auto id = _matches->Start(request);
    if (!id) throw Failure("The match has not been started");
    while (_matches->Find(*id) && !_matches->Find(*id)->IsListening) Step();
    // The loop above also ends when the match is gone, so this tells that case from a server that
    // listens.
    if (!_matches->Find(*id)) throw Failure("The match server has ended");

    // A copy, because each Do below steps the allocator too, and its matches may change while the
    // ports and tokens are still needed.
    const auto match = *_matches->Find(*id);
    for (int seat = 0; seat < std::ssize(players); ++seat) {
        Do(players[seat], fmt::format("join-match {} {} {} {} {} {} {}", match.Port, match.Tokens.at(seat), seat,
                                      players.size(), botCount, map, laps));
    }
    // A second loop, since Do returns only at the end of its command. Waiting for the first
    // player's race right after their joining would hold back the others' joining.
    for (const auto& player : players) Do(player, "wait-race");
}

void Conductor::Add(const std::string& name, int framesPerSecond, std::vector<std::string> arguments, double hoursAhead,
                    const std::vector<std::string>& lines) {
    // Each process gets a seed of its own: with seed 1 they are 100, 101, 102 and so on, with seed
    // 2 they begin at 200. A player who comes back after Kill counts as a new start and gets the
    // next one.
    std::vector<std::string> words{ProgramBesideThis("tessaloon-drive"),
                                   "conducted",
                                   "--seed",
                                   std::to_string(_options.Seed * 100 + _playersStarted++),
                                   "--fps",
                                   std::to_string(framesPerSecond),
                                   "--start",
                                   ToText(DateTime::UtcNow().AddHours(hoursAhead), "o")};
    if (_options.IsVerbose) words.emplace_back("--verbose");
    std::ranges::move(arguments, std::back_inserter(words));
    // try_emplace builds the Player, and with it the process, only if the name is free. At 60
    // steps a second, a match server with 30 frames gets 60 / 30 = 2 steps a frame. The quotient
    // must be at least 1, because Step divides by it.
    const auto [place, isNew] = _players.try_emplace(name, words, _options.FramesPerSecond / framesPerSecond);
    if (!isNew) throw Failure(fmt::format("There is a player '{}' already", name));
    // Written before the first wait, as the program may need these lines to get as far as its
    // first turn.
    for (const auto& line : lines) place->second.Process.WriteLine(line);
    AwaitTurn(name, place->second);
}

// Sets the step at which frames begin again: 1.5 s at 60 steps a second, asked for at step 200,
// gives 290. A command under way stands still until then, and a later call replaces the earlier
// one.
void Conductor::Freeze(const std::string& name, double seconds) {
    Find(name).FrozenUntil = _steps + static_cast<int>(std::lround(seconds * _options.FramesPerSecond));
}

void Conductor::Kill(const std::string& name) {
    Find(name).Process.Kill();
    // Without the entry the name is free again, so AddPlayer can start the same player anew.
    _players.erase(name);
}

// The reference outlasts the coming and going of other players, since a std::map leaves its other
// entries in place. It dies with the player's own entry.
Conductor::Player& Conductor::Find(const std::string& name) {
    const auto found = _players.find(name);
    if (found == _players.end()) throw Failure(fmt::format("There is no player '{}'", name));
    return found->second;
}

// The player must stand before a frame, which is so whenever AwaitTurn has returned. IsBusy is set
// before the command is sent, so that the first line printed already counts as its output. A
// command that needs no frame, such as "print-device", sends its lines, the done word and the next
// turn at once, and so is over when this returns.
void Conductor::Begin(const std::string& name, std::string_view command) {
    auto& player = Find(name);
    player.IsBusy = true;
    player.Process.WriteLine(fmt::format("{}{}", Baton::Do, command));
    AwaitTurn(name, player);
}

// Steps the whole company, so time passes for the others and the server as well. A command that
// fails throws from AwaitTurn and doesn't return its output.
std::string Conductor::Do(const std::string& name, std::string_view command) {
    Begin(name, command);
    while (IsBusy(name)) Step();
    return TakeOutput(name);
}

void Conductor::Play(const std::string& name, std::initializer_list<std::string_view> commands) {
    constexpr double secondsToSettle = 0.8;
    for (const auto command : commands) {
        Do(name, command);
        RunSeconds(secondsToSettle);
    }
}

// Rounds to whole steps: at 60 a second, 0.8 s are 48 steps, and 0.005 s are none. A negative time
// does nothing.
void Conductor::RunSeconds(double seconds) {
    for (auto left = std::lround(seconds * _options.FramesPerSecond); left > 0; --left) Step();
}

// The order is fixed: clock, matches, server, dismissed match servers, and then the players by
// name, as the map sorts them. Each has finished its frame before the next one starts, which keeps
// the order of events the same from run to run.
void Conductor::Step() {
    ++_steps;
    _engine.RunFrame(1.0 / _options.FramesPerSecond);
    _matches->Service();
    Serve();
    // Done before the loop, while no iterator points into the map. The list is taken out first, so
    // names that are added from here on wait for the next step.
    for (const auto& name : std::exchange(_dismissed, {})) _players.erase(name);
    // A player's frame can lead the server to launch a match server, which adds an entry during
    // this loop. Iterators of a std::map stay valid then.
    for (auto next = _players.begin(); next != _players.end();) {
        auto& [name, player] = *next;
        // A player with two steps a frame moves at steps 2, 4, 6, one with a single step at each.
        // A frozen one is passed over, but time goes on for the rest.
        if (_steps % player.FrameSteps == 0 && _steps >= player.FrozenUntil) {
            player.Process.WriteLine(Baton::Frame);
            AwaitTurn(name, player);
            WatchAccount(name, player);
        }
        // Erasing kills the iterator at hand, so the loop goes on from the one that erase returns.
        player.Process.IsRunning() ? ++next : next = _players.erase(next);
    }
}

void Conductor::Serve() {
    // While it starts a match, the server waits for the match server's first turn, and that comes back here.
    if (!_server || std::exchange(_isServing, true)) return;
    _server->Serve(std::chrono::microseconds(0));
    _isServing = false;
}

// Costs the game no frame, and works in the middle of a command too, since TakeOrder answers it
// wherever the game waits for an order. AwaitTurn puts the answer into player.Account before it
// returns.
Json Conductor::AskForAccount(const std::string& name, Player& player) {
    player.Process.WriteLine(Baton::Account);
    AwaitTurn(name, player);
    return Json::Parse(player.Account);
}

void Conductor::WatchAccount(const std::string& name, Player& player) {
    // A match server, which MayEnd marks, has no player's account to compare.
    if (!_server || player.MayEnd) return;
    // Passed on as a function, so the game is asked only when the witness calls it.
    const auto ask = [&] { return AskForAccount(name, player); };
    // In seconds of the virtual clock: 1 / 60 for a game that moves at each of 60 steps a second.
    const double frame = static_cast<double>(player.FrameSteps) / _options.FramesPerSecond;
    const auto complaint = player.Witness.Watch(*_server, frame, ask);
    if (!complaint.empty()) throw Failure(fmt::format("{}: {}", name, complaint));
}

// Sorts the player's lines until the turn word comes. What it prints during a command is collected
// for TakeOutput, anything else is shown under its name. The end of its output is a failure unless
// MayEnd is set.
void Conductor::AwaitTurn(const std::string& name, Player& player) {
    const auto deadline = std::chrono::steady_clock::now() + FramePatience;
    // Real time, because the virtual clock stands still while this waits and could not tell that a
    // process hangs.
    while (std::chrono::steady_clock::now() < deadline) {
        Serve();  // The player's frame may wait for an answer from the server.
        // The short wait keeps the loop from spinning, and lets the server have its turn about
        // every millisecond.
        if (!player.Process.HasOutput(std::chrono::milliseconds(1))) continue;
        const auto next = player.Process.ReadLineOrEnd();
        if (!next) {
            const int code = player.Process.Wait();  // -1 after a signal.
            if (!player.MayEnd) throw Failure(fmt::format("{} has ended with code {}", name, code));
            return;
        }
        if (*next == Baton::Turn) return;

        const auto& line = *next;
        if (line.starts_with(Baton::Account)) {
            player.Account = line.substr(Baton::Account.size());
        } else if (line == Baton::Done) {
            // The loop goes on after this, for the player has yet to announce its next turn.
            // Returning here would leave that word to be mistaken for the answer to the next
            // order.
            player.IsBusy = false;
        } else if (line.starts_with(Baton::Failed)) {
            throw Failure(fmt::format("{}: {}", name, line.substr(Baton::Failed.size())));
        } else if (player.IsBusy) {
            player.Output += line + '\n';
        } else {
            fmt::print("{}: {}\n", name, line);
        }
    }
    throw Failure(fmt::format("{} hangs", name));
}

// The first word of a line selects the row of the table, and the function there takes its
// arguments from what is left of the same words.
void RunConductorScript(Conductor& conductor, std::istream& script, std::string_view name) {
    ForEachLine(script, name, [&](Words& words) {
        const auto wanted = words.Text();
        const auto command = std::ranges::find(ConductorCommands, wanted, &ConductorCommand::Name);
        if (command == std::end(ConductorCommands)) throw Failure(fmt::format("There is no command '{}'", wanted));
        command->Run(conductor, words);
    });
}

void Conduct(std::string_view script) {
    // Lives as long as this call, so the processes of one test are gone before the next one
    // starts.
    Conductor conductor;
    std::istringstream lines{std::string(script)};
    RunConductorScript(conductor, lines, "test");
}

std::string ConductorHelp() {
    std::string help;
    for (const auto& [name, arguments, text, run] : ConductorCommands) help += HelpLine(name, arguments, text);
    return help;
}

}  // namespace driver
