#pragma once

#include <initializer_list>
#include <istream>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/platform/child_process.h"
#include "standin/server_options.h"
#include "tests/driver/driver.h"
#include "tests/support/temporary_folder.h"

namespace standin {
struct Account;
class GameServer;
class MatchAllocator;
class MatchProcess;
}  // namespace standin

namespace driver {

struct AccountWishes;

/// Plays several games together, each a process of its own, over real sockets. They take their frames in turn on one
/// virtual clock, so the same seed gives the same run. Whatever does not go as asked, or an unexpected error in a
/// player's log, throws `Failure`. No process outlives this.
class Conductor {
public:
    struct Options {
        std::uint64_t Seed = 1;
        bool IsVerbose = false;         ///< Prints the players' logs.
        int FramesPerSecond = 60;       ///< A multiple of 30.
        std::optional<DateTime> Start;  ///< As the driver's.
    };

    explicit Conductor(Options options);
    Conductor() : Conductor(Options()) {}
    ~Conductor();
    std::uint64_t Seed() const { return _options.Seed; }
    int FramesPerSecond() const { return _options.FramesPerSecond; }

    /// Starts a stand-in server for the players to come, on the clock that all share.
    /// Only so many of them can race online at once. Again ends the first one: its data stays, and the players have to
    /// start again too.
    void StartServer(int mostOnline = standin::ServerOptions().MostOnline);
    /// Throws without `StartServer`.
    standin::GameServer& Server();
    /// Gives a player an account on it, before the game starts.
    void GiveAccount(const std::string& name, const AccountWishes& wishes);
    Shared<standin::Account> AccountOf(const std::string& name);

    /// Starts a game, on a device whose clock may be wrong. One that has been killed finds its data again.
    void AddPlayer(const std::string& name, double hoursAhead = 0);
    /// For so long it gets no frames, as on a device that is busy loading.
    void Freeze(const std::string& name, double seconds);
    /// As when its device dies: nothing is saved, and nobody is told.
    void Kill(const std::string& name);

    /// A command of the script language, while the others go on. Returns what it prints.
    std::string Do(const std::string& name, std::string_view command);
    /// The same without waiting for its end, so that commands of several players are under way together. Only for a
    /// player who is not busy.
    void Begin(const std::string& name, std::string_view command);
    bool IsBusy(const std::string& name) { return Find(name).IsBusy; }
    /// What the last command has printed.
    std::string TakeOutput(const std::string& name) { return std::exchange(Find(name).Output, {}); }
    /// Commands one after the other, each once the last one's movement is over.
    void Play(const std::string& name, std::initializer_list<std::string_view> commands);
    void RunSeconds(double seconds);
    /// Since the beginning.
    double Now() const { return static_cast<double>(_steps) / _options.FramesPerSecond; }
    /// Fails unless the player's game and the server hold the same state of the player.
    void ExpectAgreement(const std::string& name);
    /// What the two hold differently at this moment, with the relations to other players. Empty when they agree.
    std::string AccountDifference(const std::string& name);

    /// Starts a match server, and loads its race in each player's game. Both count from 0.
    /// Without a number of laps, there are as many as in the map's first stage.
    void StartMatch(int map, int botCount, const std::vector<std::string>& players, int laps = 0);

private:
    class MatchServer;

    struct Player {
        Player(std::vector<std::string> words, int frameSteps) : Process(std::move(words)), FrameSteps(frameSteps) {}

        ChildProcess Process;
        int FrameSteps;       ///< How many steps of the conductor its frame takes.
        int FrozenUntil = 0;  ///< The step at which it goes on.
        bool IsBusy = false;
        std::string Output;   ///< Of its command.
        std::string Account;  ///< As it has last been asked for it.
        AccountWitness Witness;
        bool MayEnd = false;  ///< By itself, as a match server does.
    };

    /// The program gets these lines on its standard input, before anything else.
    void Add(const std::string& name, int framesPerSecond, std::vector<std::string> arguments, double hoursAhead = 0,
             const std::vector<std::string>& lines = {});
    Player& Find(const std::string& name);
    void Step();
    void Serve();
    Json AskForAccount(const std::string& name, Player& player);
    /// Fails when the player's game and the server have differed for too long.
    void WatchAccount(const std::string& name, Player& player);
    std::unique_ptr<standin::MatchProcess> Launch(std::vector<std::string> arguments,
                                                  const std::vector<std::string>& records);
    /// Until it stands before its next frame.
    void AwaitTurn(const std::string& name, Player& player);

    const Options _options;
    Engine _engine;  ///< Its clock is that of the servers which run here.
    test::TemporaryFolder _data;
    std::map<std::string, Player> _players;
    int _playersStarted = 0;
    int _steps = 0;
    std::vector<std::string> _dismissed;  ///< The match servers that are to end. Those below add to it when they go.
    std::unique_ptr<standin::MatchAllocator> _matches;
    std::unique_ptr<standin::GameServer> _server;
    bool _isServing = false;
    int _matchesStarted = 0;
};

/// Runs a script of the conductor's own commands, one a line. A `Failure` begins with `name` and the line's number.
///
///     player Ann
///     as Ann tap Ready
///     seconds 3
void RunConductorScript(Conductor& conductor, std::istream& script, std::string_view name);

/// The same with a conductor of its own, for a test.
void Conduct(std::string_view script);

/// A line for each of those commands.
std::string ConductorHelp();

}  // namespace driver
