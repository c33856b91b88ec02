/*
 * Runs a child process for each match and keeps them in a map; erasing an entry also destroys its
 * process object. Start prepares secrets for the seats, passes them to the process and returns an
 * id before the server listens. The server then links back with its match's key, and Service hears
 * from it which seats have been taken and passes that on through OnJoined. Service has to be
 * called regularly, since it also repeats failed announcements and removes matches that are
 * overdue or have ended.
 */
#include "standin/match_allocator.h"

#include <algorithm>

#include "common/console/command_line.h"
#include "data/records/match/start_up.h"
#include "engine/core/log.h"
#include "engine/net/net_clock.h"
#include "engine/net/net_data_reader.h"
#include "engine/net/udp_socket.h"
#include "engine/platform/child_process.h"
#include "standin/tokens.h"

namespace standin {
namespace {

constexpr std::string_view Loopback = "127.0.0.1";
/// For each match. A server that has been ended seems to be connected for seconds, while the next one comes already.
constexpr int LinksPerMatch = 10;

// The kind of process that is used when the options name no launcher. Its lifetime is the
// server's, so whatever drops a match from the map also stops its server.
class GameProcess : public MatchProcess {
public:
    explicit GameProcess(std::vector<std::string> words) : _process(std::move(words), ChildProcess::Output::Ignored) {}
    /// One that has only just begun could miss a request to end, and hold this server up for minutes.
    ~GameProcess() override { _process.Kill(); }

    bool IsRunning() override { return _process.IsRunning(); }
    void Tell(const std::string& line) const { _process.WriteLine(line); }

private:
    ChildProcess _process;
};

std::unique_ptr<MatchProcess> LaunchGame(std::vector<std::string> arguments, const std::vector<std::string>& records) {
    // The program has to be the first word, before what the caller gave. The first match is thus
    // run as the program with --headless, --data-dir, a folder ending in 1, and a dash.
    arguments.insert(arguments.begin(), {ProgramBesideThis("tessaloon"), "--headless"});
    auto process = std::make_unique<GameProcess>(std::move(arguments));
    for (const auto& record : records) process->Tell(record);
    return process;
}

}  // namespace

// The link reads the stored options, as the parameter has been moved from by then. That works
// because _options is declared before _link. With 20 matches it allows 200 peers.
MatchAllocator::MatchAllocator(Options options)
    : _options(std::move(options)),
      _link({.Host = std::string(Loopback), .MaxPeers = LinksPerMatch * _options.MaxMatches}) {}

MatchAllocator::~MatchAllocator() = default;

std::optional<int> MatchAllocator::Start(const Request& request) {
    // This comes first because it may end old matches and so free the very place that is needed.
    // They stay ended even if no place is found.
    for (const auto& [seat, accountId] : request.Players) TakeFromOthers(accountId);
    if (!FindPlaceFor(request.Address)) return std::nullopt;

    Running match{.Public = {.Address = std::string(Loopback), .Port = UdpSocket::FreePort()},
                  .Players = request,
                  .Key = NewSecret(),
                  .StartedAt = NetClockSeconds()};
    auto seats = List<Shared<StartUp::SeatToken>>::New();
    for (const auto& [seat, accountId] : request.Players) {
        match.Present.insert(accountId);
        // The same secret goes two ways: to the player through the public part of the match, and
        // to the server through the seat list.
        match.Public.Tokens[seat] = NewSecret();
        seats.Add(New<StartUp::SeatToken>({.NetworkId = seat, .Token = match.Public.Tokens[seat]}));
    }

    using ConsoleExtensions::ConvertToCommandLineData;
    std::vector<std::string> records{
        ConvertToCommandLineData(
            New<StartUp::ConnectionInfo>({.IpAddress = match.Public.Address,
                                          .MirrorPort = static_cast<std::uint16_t>(match.Public.Port),
                                          .ListenAddress = _options.Host})),
        ConvertToCommandLineData(New<StartUp::LobbyData>({.ClientCount = static_cast<int>(request.Players.size()),
                                                          .BotCount = request.BotCount,
                                                          .LobbyId = request.LobbyId})),
        ConvertToCommandLineData(New<StartUp::AllocInfo>({.AllocPort = _link.Port(), .AllocKey = match.Key})),
        ConvertToCommandLineData(New<StartUp::SeatTokens>({.Seats = seats}))};
    // The rules may be missing, so the number of records varies and the reader needs the empty
    // line after them.
    if (request.Rules) records.push_back(ConvertToCommandLineData(request.Rules));
    records.emplace_back();  // The end.

    // The id is raised here, and the lines below rely on that. Ids are not used again while this
    // object lives, so its matches do not share folders.
    std::vector<std::string> arguments{"--data-dir", _options.DataFolder / std::to_string(++_lastId), "-"};
    match.Process = (_options.Launch ? _options.Launch : LaunchGame)(std::move(arguments), records);
    // The match enters the map only after the launch, so one whose launch has thrown is not found
    // by anybody.
    _matches.emplace(_lastId, std::move(match));
    return _lastId;
}

// Of a match with two players, the first to go leaves it running and the second ends it. A match
// of bots alone has nobody present from the start, and stays because nothing was erased from its
// set.
void MatchAllocator::TakeFromOthers(const std::string& accountId) {
    for (auto next = _matches.begin(); next != _matches.end();) {
        auto& present = next->second.Present;
        const bool wasLast = present.erase(accountId) > 0 && present.empty();
        next = wasLast ? _matches.erase(next) : std::next(next);
    }
}

// With 20 places, a share is 5. While 6 or more are free, anybody gets one; of the last 5, only an
// address that has at most 5 matches running. Otherwise a deserted match has to make room.
bool MatchAllocator::FindPlaceFor(const std::string& address) {
    constexpr double SecondsToCome = 60;
    const int share = std::max(_options.MaxMatches / 4, 2), free = _options.MaxMatches - MatchCount();
    const auto hasMore = [&](const std::string& each) {
        const auto isFrom = [&](const auto& entry) { return entry.second.Players.Address == each; };
        // An empty address means that the players come from several, so it is not counted as one
        // that has used up its share.
        return !each.empty() && std::ranges::count_if(_matches, isFrom) > share;
    };
    if (free > share || (free > 0 && !hasMore(address))) return true;

    // The map is ordered by id, so this finds the oldest match that fits. One that any player has
    // reached is spared, as is one that is at most a minute old.
    const auto deserted = std::ranges::find_if(_matches, [&](const auto& entry) {
        const auto& match = entry.second;
        const auto& from = match.Players.Address;
        return match.Seen.empty() && NetClockSeconds() - match.StartedAt > SecondsToCome &&
               (from.empty() || hasMore(from));
    });
    if (deserted == _matches.end()) return false;
    _matches.erase(deserted);
    return true;
}

// The pointer stays good while other matches start and end, as map entries do not move. It must
// not be kept beyond the end of its own match.
const MatchAllocator::Match* MatchAllocator::Find(int id) const {
    const auto found = _matches.find(id);
    return found == _matches.end() ? nullptr : &found->second.Public;
}

bool MatchAllocator::IsStarting() const {
    return std::ranges::any_of(_matches, [](const auto& entry) { return !entry.second.Public.IsListening; });
}

void MatchAllocator::Service() {
    _link.Service();
    while (const auto event = _link.Poll()) Guarded("A match server", [&] { Hear(*event); });

    // What a full disk has refused may be written later.
    constexpr double SecondsBetweenAttempts = 1;
    // Hear announces a new seat at once; this round is for those where that failed, and comes at
    // most once a second.
    if (NetClockSeconds() >= _nextAnnouncement) {
        _nextAnnouncement = NetClockSeconds() + SecondsBetweenAttempts;
        for (auto& [id, match] : _matches) Announce(match);
    }
    // Ended servers are cleared away after the link has been read, so that the last messages they
    // sent are still heard. By default, a match is overdue after 900 seconds.
    std::erase_if(_matches, [&](auto& entry) {
        auto& [id, match] = entry;
        const bool isOverdue = NetClockSeconds() - match.StartedAt > _options.MaxMatchSeconds;
        if (isOverdue) Log::Warning("Match {} has taken too long", id);
        return isOverdue || !match.Process->IsRunning();
    });
}

void MatchAllocator::Hear(const LinkEvent& event) {
    const std::string key(event.Data.begin(), event.Data.end());
    for (auto& [id, match] : _matches) {
        // The key is all that ties a link to a match. From then on, the peer itself identifies the
        // server.
        if (event.Type == LinkEvent::Requested && match.Key == key) {
            event.Peer->Accept();
            match.Server = event.Peer;
            match.Public.IsListening = true;
        } else if (event.Type == LinkEvent::Received && match.Server == event.Peer) {
            const int seat = NetDataReader(event.Data).Get<std::int8_t>();
            // Seats that no player was given are ignored. A seat that is reported again is not new
            // to the set, so it causes no further announcement here.
            if (match.Players.Players.contains(seat) && match.Seen.insert(seat).second) Announce(match);
        }
    }
}

void MatchAllocator::Announce(Running& match) {
    // This names all fields of Request in their order, so it has to change whenever a field is
    // added, removed or moved there.
    const auto& [lobby, players, address, bots, rules, tell] = match.Players;
    for (const int seat : match.Seen) {
        if (match.Announced.contains(seat)) continue;
        Guarded("A player's race", [&] {
            if (tell) tell(players.at(seat));
            // The seat is noted only after the call has returned. If that throws, the seat stays
            // open and Service tries it again.
            match.Announced.insert(seat);
        });
    }
}

}  // namespace standin
