/*
 * Lets three or four simulated players act at random against one server, and checks again and
 * again that games and server agree. Play alternates stretches of action, in which Act gives idle
 * members something to do or a mishap, with rests, in which AwaitTruth waits for calm and fails if
 * a difference lasts. Pass moves time and collects what the commands have printed, as a diary for
 * failures and as counts for the result. Random choices here come from dice seeded by the
 * conductor, so a failure can name the command that repeats it.
 */
#include "tests/driver/crowd.h"

#include <algorithm>
#include <deque>
#include <random>

#include <fmt/core.h>
#include <fmt/ranges.h>

#include "engine/json/json.h"
#include "engine/text/strings.h"
#include "standin/game_server.h"
#include "tests/driver/account.h"
#include "tests/driver/lobby_commands.h"

namespace driver {
namespace {

class Crowd {
public:
    // The order matters: the server comes first, so that the players learn its address, and each
    // account exists before its game launches into the menu.
    explicit Crowd(Conductor& conductor) : _conductor(conductor), _dice(conductor.Seed()) {
        _conductor.StartServer();
        static constexpr std::string_view names[]{"Ann", "Ben", "Cy", "Di"};
        for (const auto name : std::span(names).first(3 + Below(2))) {
            _members.push_back({.Name = std::string(name)});
            _conductor.AddPlayer(_members.back().Name);
            _conductor.GiveAccount(_members.back().Name,
                                   {.Level = 12, .Gold = 900, .Cars = {102, 201}, .Parts = 6, .OnlineRaces = 20});
            Launch(_members.back());
        }
        AwaitAll();
        // Needs idle players, as it gives each a command, hence the wait before it.
        for (auto& member : _members) member.Account = AccountIdOf(member);
    }

    // Cuts the time into stretches of at most 45 s with a rest after each: 100 s become 45, 45 and
    // 10. What the rests take is not counted. Any error is thrown again with the diary and the
    // command line for another run.
    std::map<std::string, int> Play(double seconds) try {
        constexpr double SecondsToRest = 45;
        for (double left = seconds; left > 0; left -= SecondsToRest) {
            const double end = Now() + std::min(left, SecondsToRest);
            while (Now() < end) {
                Pass(Between(0.1, 1.5));
                for (auto& member : _members) {
                    // The die is thrown first, for members who are away too. Act gets only those
                    // who can take a command.
                    if (Below(2) == 0 && !IsAway(member)) Act(member);
                }
            }
            Rest();
        }
        return std::move(_deeds);
    } catch (const std::exception& error) {
        throw Failure(fmt::format(
            "{}\nBefore:\n{}\nAgain: echo 'crowd {}' | tessaloon-drive conduct - --seed {} --fps {}", error.what(),
            fmt::join(_diary, "\n"), seconds, _conductor.Seed(), _conductor.FramesPerSecond()));
    }

private:
    struct Member {
        std::string Name;
        std::string Account;
        double AwayUntil = 0;    ///< Hangs.
        bool MayBeLost = false;  ///< Has had no line, and finds that out at home at the latest.
        bool IsOffline = false;
    };

    void Pass(double seconds) {
        _conductor.RunSeconds(seconds);
        for (auto& member : _members) Listen(member);
    }

    /// Notes what its last command has printed.
    void Listen(Member& member) {
        // The output of a command is taken whole once it has ended, so a deed is not noted before
        // that.
        if (_conductor.IsBusy(member.Name)) return;
        for (const auto& line : Strings::Split(_conductor.TakeOutput(member.Name), "\n")) {
            if (line.empty()) continue;
            Note(member, line);
            ++_deeds[line];
            // Being cut off is a normal deed for a member whose line may have been lost, and a
            // failure for anybody else.
            if (line == HasBeenCutOff && !member.MayBeLost)
                throw Failure(fmt::format("{} {}, though the line was never lost", member.Name, line));
        }
    }

    void Note(const Member& member, std::string_view deed) {
        constexpr std::size_t MostLines = 60;
        _diary.push_back(fmt::format("{:6.1f} s: {} {}", Now(), member.Name, deed));
        if (_diary.size() > MostLines) _diary.pop_front();
    }

    // A frozen game isn't busy in the conductor's eyes, so the time of its hanging is kept here.
    bool IsAway(const Member& member) { return _conductor.IsBusy(member.Name) || Now() < member.AwayUntil; }

    // One throw from 0 to 299 decides. The values 0 to 4 are mishaps, together 1 in 60, and the
    // rest is ordinary mingling. An offline member comes back on any value below 50, 1 in 6, and
    // that goes before the mishaps.
    void Act(Member& member) {
        constexpr int Mishaps = 5;
        const auto mishap = Below(300);
        if (mishap < Mishaps) member.MayBeLost = true;
        if (member.IsOffline && mishap < 50) {
            Note(member, "is online again");
            member.IsOffline = false;
            return _conductor.Begin(member.Name, "online");
        }
        if (mishap == 0) {
            const double seconds = Between(1, 12);
            Note(member, fmt::format("hears nothing for {:.1f} s", seconds));
            return _conductor.Begin(member.Name, fmt::format("blackout {}", seconds));
        }
        if (mishap == 1) {
            Note(member, "is offline");
            member.IsOffline = true;
            return _conductor.Begin(member.Name, "offline");
        }
        if (mishap == 2) {
            const double seconds = Between(1, 15);
            Note(member, fmt::format("hangs for {:.1f} s", seconds));
            member.AwayUntil = Now() + seconds;
            return _conductor.Freeze(member.Name, seconds);
        }
        if (mishap == 3) {
            const double seconds = Between(1, 90);
            Note(member, fmt::format("sleeps for {:.1f} s", seconds));
            return _conductor.Begin(member.Name, fmt::format("sleep {}", seconds));
        }
        if (mishap == 4) {
            Note(member, "dies and comes back");
            member.IsOffline = false;
            // The name stays the same, so the game finds its data again, and the account noted for
            // the member still holds.
            _conductor.Kill(member.Name);
            _conductor.AddPlayer(member.Name);
            return Launch(member);
        }
        // The number comes from the crowd's dice, so the seed of the run settles this too.
        _conductor.Begin(member.Name, fmt::format("mingle {}", Below(1000000)));
    }

    // The settings are made one by one, but the launch is only begun, so that several games can
    // start at the same time. A game that has died is a new process and goes through this again.
    void Launch(const Member& member) {
        // What a lost line, or a race without a server, brings.
        for (const auto* const loss : {"DISCONNECTED", "Ping failed", "Reconnect failed", "Return Menu"})
            _conductor.Do(member.Name, fmt::format("allow-error \"{}\"", loss));
        _conductor.Do(member.Name, fmt::format("latency {:.2f} 2", Between(0.04, 0.25)));
        _conductor.Begin(member.Name, "launch-menu");
    }

    void AwaitAll() {
        while (std::ranges::any_of(_members, [&](const auto& member) { return IsAway(member); })) Pass(0.1);
    }

    // Checks the members where they are, and in about half of the cases sends them home and checks
    // again, there also that the server keeps no room for them.
    void Rest() {
        AwaitAll();
        for (auto& member : _members) {
            // Clears the mark and tells the game in one go. The wait above has made sure that
            // nobody is busy.
            if (std::exchange(member.IsOffline, false)) _conductor.Do(member.Name, "online");
        }
        Note({.Name = "Everybody"}, "rests");
        AwaitTruth([&](const Member& member, const Json& whereabouts) { return Untruth(member, whereabouts); });
        if (Below(2) == 0) return;

        for (const auto& member : _members) _conductor.Begin(member.Name, "walk-home");
        AwaitAll();
        AwaitTruth([&](const Member& member, const Json& whereabouts) {
            const auto room = _conductor.Server().RoomOf(member.Account);
            return room ? "is at home, but for the server in\n" + DescribeRoom(*room) : Untruth(member, whereabouts);
        });
        // Everybody has agreed with the server at home, so an earlier loss can't excuse a cut-off
        // any longer.
        for (auto& member : _members) member.MayBeLost = false;
    }

    /// Until nobody has raced, searched or been in an untruth for some seconds. Meanwhile the players tap only what
    /// leads on.
    template <class Complaint>
    void AwaitTruth(Complaint complaint) {
        // Each finding starts the calm anew, and two deadlines bound the wait. A race may last
        // until 420 s after the start. Other differences have 40 s, counted from the last sight of
        // a race: if one was on at 100 s, a difference that is still there after 140 s fails.
        constexpr double SecondsOfCalm = 4, LongestRace = 420, SecondsToAgree = 40;
        const double mustBeBackBy = Now() + LongestRace;
        double calmSince = Now(), mustAgreeBy = Now() + SecondsToAgree;
        while (Now() < calmSince + SecondsOfCalm) {
            for (const auto& member : _members)
                _conductor.Begin(member.Name, fmt::format("mingle {} calm", Below(1000)));
            AwaitAll();
            Pass(1);
            for (const auto& member : _members) {
                const auto whereabouts = Json::Parse(_conductor.Do(member.Name, "print-whereabouts"));
                const auto race = whereabouts["Race"].AsText();
                const auto room = _conductor.Server().RoomOf(member.Account);
                // A match server waits five minutes for racers who have died on the way to it.
                const bool isRaceOn = !race.empty() || (room && room->State == LobbyState::Playing);
                if (isRaceOn) mustAgreeBy = Now() + SecondsToAgree;
                // A race is a finding by itself, and the complaint isn't asked for then, since
                // game and server may well differ until it is over.
                const auto found = race.empty() ? complaint(member, whereabouts) : race;
                if (found.empty()) continue;
                if (Now() > (isRaceOn ? mustBeBackBy : mustAgreeBy))
                    throw Failure(fmt::format("{} {}\nThe screen reads: {}", member.Name, found,
                                              Strings::Replace(_conductor.Do(member.Name, "texts"), "\n", " | ")));
                calmSince = Now();
            }
        }
    }

    /// In what the game and the server differ, or what keeps the player's room from its next race.
    std::string Untruth(const Member& member, const Json& whereabouts) {
        // The first difference found is returned, from the room to the account. The account comes
        // last, as it takes another question to the game.
        const auto room = _conductor.Server().RoomOf(member.Account);
        const auto kept = room ? DescribeRoom(*room) : "";
        const auto held = whereabouts["Room"].AsText();
        if (kept != held)
            return fmt::format("has another room than the server.\nThe game:\n{}The server:\n{}", held, kept);
        if (whereabouts["IsInRoom"].AsBool() != (room != nullptr)) return "does not see the room\n" + kept;
        if (room && room->State == LobbyState::Playing) return "is in a room that races, though nobody does:\n" + kept;
        if (room && room->MemberStates().GetOrDefault(room->OwnerId()) == MemberState::Ready)
            return "is in a room whose owner can't start:\n" + kept;
        if (!whereabouts["IsInTouch"].AsBool()) return "is out of reach for friends";
        return _conductor.AccountDifference(member.Name);
    }

    // Asks the game for its device and takes the first account the server has for it, so
    // GiveAccount must have come before.
    std::string AccountIdOf(const Member& member) {
        auto& store = _conductor.Server().Store();
        return store.AccountsOf(Strings::Trim(_conductor.Do(member.Name, "print-device"))).front();
    }

    double Now() const { return _conductor.Now(); }
    // The count must be above 0; the result runs from 0 to one less.
    int Below(int count) { return static_cast<int>(_dice() % count); }
    // The standard fixes the numbers of the generator but not those of this distribution, so a
    // seed may give another run with another standard library.
    double Between(double low, double high) { return std::uniform_real_distribution(low, high)(_dice); }

    Conductor& _conductor;
    std::mt19937_64 _dice;
    std::vector<Member> _members;
    std::deque<std::string> _diary;
    std::map<std::string, int> _deeds;
};

}  // namespace

// The crowd is gone afterwards, but its server and players stay with the conductor.
std::map<std::string, int> PlayCrowd(Conductor& conductor, double seconds) {
    return Crowd(conductor).Play(seconds);
}

}  // namespace driver
