#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "data/records/match/start_up.h"
#include "engine/net/link.h"
#include "standin/layer.h"

namespace standin {

/// A match server's process, which ends with this.
class MatchProcess {
public:
    virtual ~MatchProcess() = default;
    virtual bool IsRunning() = 0;
};

/// Starts a process with these arguments, and writes these lines to its standard input. They hold secrets, which a
/// command line would show to every user of the machine.
using MatchLauncher = std::function<std::unique_ptr<MatchProcess>(std::vector<std::string> arguments,
                                                                  const std::vector<std::string>& records)>;

/// Starts a match server for each match, on this machine, and ends those that outstay their time. All end with it.
/// Nobody takes part in two at once: a match ends when all of its players have gone on to others.
class MatchAllocator {
public:
    struct Options {
        int MaxMatches = 20;
        double MaxMatchSeconds = 15 * 60;
        std::string Host = "127.0.0.1";    ///< The local address at which they listen.
        std::filesystem::path DataFolder;  ///< Each match gets a folder in it, for its log.
        MatchLauncher Launch;              ///< By default, that of the game beside this program.
    };

    /// Who takes part. A player's seat is the place of the car among all of them, bots included.
    struct Request {
        int LobbyId = 0;                     ///< For the server's log.
        std::map<int, std::string> Players;  ///< Their accounts, by seat.
        std::string Address{};               ///< Theirs, if all come from the same.
        int BotCount = 0;
        Shared<StartUp::RaceRules> Rules{};  ///< Without them, the server believes most of what a player says.
        /// For each player, when the race's server has seen them in their seat. Again later, when it has thrown.
        std::function<void(const std::string& accountId)> OnJoined;
    };

    struct Match {
        std::string Address;
        int Port = 0;
        std::map<int, std::string> Tokens;  ///< By seat; each is for that player only.
        bool IsListening = false;
    };

    explicit MatchAllocator(Options options);
    ~MatchAllocator();

    /// The match's id, or nothing when too many run. No address gets the last places once it has its share of them.
    std::optional<int> Start(const Request& request);
    /// Null once it has ended.
    const Match* Find(int id) const;
    void End(int id) { _matches.erase(id); }
    int MatchCount() const { return static_cast<int>(_matches.size()); }
    /// Whether one has yet to listen.
    bool IsStarting() const;

    /// Hears from the servers, and clears away those that have ended. Many times a second.
    void Service();

private:
    struct Running {
        Match Public;
        Request Players;
        std::set<std::string> Present;  ///< The accounts that have not gone on to another match.
        std::set<int> Seen;             ///< The seats whose player has come.
        std::set<int> Announced;        ///< Those of them that `OnJoined` has been told of.
        std::string Key;                ///< What its server gives with its link.
        Shared<engine::LinkPeer> Server;
        std::unique_ptr<MatchProcess> Process;
        double StartedAt;
    };

    void TakeFromOthers(const std::string& accountId);
    /// Ends a match that nobody has come to, if its address has more than its share or its players come from several.
    bool FindPlaceFor(const std::string& address);
    void Hear(const engine::LinkEvent& event);
    static void Announce(Running& match);

    const Options _options;
    engine::Link _link;
    std::map<int, Running> _matches;  ///< By id.
    double _nextAnnouncement = 0;
    int _lastId = 0;
};

}  // namespace standin
