/*
 * Explores the menu breadth first and reports what is faulty or inconsistent in it. Each round
 * turns the newest places into errands, spreads them over helper processes, and sorts the sights
 * that come back into places for the next round, arrivals at screens, and a map of which situation
 * leads to which. The checks after the last round read these collections, so they need the walk to
 * be done. As rounds go by the number of taps, what is recorded first has a way no longer than
 * what follows, and duplicates are dropped on that ground. The starting points and the report's
 * text are here too.
 */
#include "tests/driver/walk/walk.h"

#include <algorithm>
#include <map>
#include <memory>
#include <set>

#include <fmt/format.h>
#include <poll.h>

#include "engine/core/log.h"
#include "engine/json/json_convert.h"
#include "engine/text/strings.h"
#include "race/session/race_scenes.h"
#include "tests/driver/walk/meant.h"
#include "tests/driver/walk/process.h"
#include "tests/driver/walk/scout.h"

namespace driver {
namespace {

/// A look, and the shortest way to it.
struct Place {
    // Empty for the start itself.
    std::vector<Step> Way;
    driver::Look Look;
    bool IsReturn = false;  ///< The last step has closed what lay over the screen.
};

/// For a script.
std::string LineOf(const std::vector<Step>& way) {
    if (way.empty()) return "(at the start)";
    // One command takes all the taps: a step to A and then one to B give "go A B".
    std::string line = "go";
    for (const auto& step : way) line += " " + step.Target;
    return line;
}

/// Several games at the same place, each in a process of its own.
class Scouts {
public:
    // There has to be at least one helper: Start takes the first without a check, and Send would
    // wait for ever with errands that nobody takes.
    Scouts(const Walker& walker, const WalkOptions& options) {
        for (int index = 0; index < options.Helpers; ++index) {
            _helpers.push_back(std::make_unique<Helper>([&]() -> Helper::Answers {
                // Shared with the function that answers, so the scout lives as long as that does
                // and keeps its game from one question to the next.
                const auto scout = std::make_shared<Scout>(walker, options);
                return [scout](const std::string& question) {
                    if (question.empty()) return ToJson(scout->LookAtStart());
                    return ToJson(scout->Run(FromJson<Errand>(question)));
                };
            }));
        }
    }

    // One helper is enough, as all stand at the same place. Its answer is read at once, so none is
    // left over when Send begins.
    Look Start() {
        _helpers.front()->Ask("");
        return FromJson<Sight>(_helpers.front()->Answer()).Look;
    }

    /// In the order of the errands.
    std::vector<std::vector<Sight>> Send(const std::vector<Errand>& errands) {
        // Sized beforehand, since answers come in any order and each is stored under the index of
        // its errand.
        std::vector<std::vector<Sight>> outcomes(errands.size());
        // What each helper is busy with, or nothing while it is idle. It has one errand at a time,
        // so an answer needs no label.
        std::vector<std::optional<std::size_t>> tasks(_helpers.size());
        std::size_t next = 0;
        // Counts answers and not errands handed out, so the loop lasts until the last helper has
        // replied. Without errands it does not run.
        for (std::size_t finished = 0; finished < errands.size();) {
            std::vector<pollfd> sockets;
            for (std::size_t index = 0; index < _helpers.size(); ++index) {
                if (!tasks[index] && next < errands.size()) {
                    tasks[index] = next;
                    _helpers[index]->Ask(ToJson(errands[next++]));
                }
                // Idle helpers are listed too, so that an index means the same helper here and in
                // the loop below.
                sockets.push_back({.fd = _helpers[index]->Socket(), .events = POLLIN});
            }
            poll(sockets.data(), sockets.size(), -1);
            for (std::size_t index = 0; index < _helpers.size(); ++index) {
                // A hang-up sets revents as well, though only POLLIN is asked for, so Answer is
                // also called when the other end has closed.
                if (!tasks[index] || sockets[index].revents == 0) continue;
                outcomes[*tasks[index]] = FromJson<std::vector<Sight>>(_helpers[index]->Answer());
                // Frees the helper for the next errand. With two helpers and three errands, the
                // third goes to whichever answers first.
                tasks[index].reset();
                ++finished;
            }
        }
        return outcomes;
    }

private:
    std::vector<std::unique_ptr<Helper>> _helpers;
};

// Good for a single Explore, which fills the collections below and then moves the report out.
class Exploration {
public:
    Exploration(const Walker& walker, const WalkOptions& options) : _options(options), _scouts(walker, options) {}

    WalkReport Explore() {
        // The start counts as seen and as an arrival though no tap has led to it. So it is not
        // explored twice, and later arrivals at its screen are compared with it.
        std::vector<Place> edge{{.Look = _scouts.Start()}};
        _seen.insert(ToJson(edge.front().Look));
        _arrivals[edge.front().Look.Screen()].push_back(edge.front());
        // An edge may run empty before the depth is reached. The rounds that remain then send no
        // errands.
        for (int taps = 1; taps <= _options.Depth; ++taps) {
            edge = GoOn(edge);
            Log::Info("After {} taps there are {} new places", taps, edge.size());
        }
        // Needs the taps of all controls: if only some were wanted, a way that is missing would
        // prove nothing.
        if (_options.Only.empty() && !_options.IsTroubled) CheckWaysOn();
        for (const auto& part : _options.Only)
            if (!_found.contains(part)) Note("The whole walk", "it has found no control " + part, "");
        // Has to wait for the end, since a control that was idle at first may have done something
        // on the same screen later.
        for (const auto& [control, way] : _dead)
            if (!_alive.contains(control))
                Note(control.first, control.second + " does nothing", way,
                     ReasonForIdle(control.first, control.second));
        // What a screen offers depends on where an online walk begins.
        if (!_options.IsTroubled) Compare();
        _report.Screens = static_cast<int>(_arrivals.size());
        _report.Faults = TextsOf(_faults);
        _report.Listed = TextsOf(_listed);
        return std::move(_report);
    }

private:
    /// One tap further. Gives the places that are new.
    std::vector<Place> GoOn(const std::vector<Place>& edge) {
        // ErrandTo marks controls as tapped while the errands are being made, so two places of one
        // round in the same situation do not both send them. A place with nothing left to tap
        // still gets its errand, which keeps the outcomes in step with the edge.
        std::vector<Errand> errands;
        for (const auto& place : edge) errands.push_back(ErrandTo(place));
        const auto outcomes = _scouts.Send(errands);

        std::vector<Place> found;
        for (std::size_t index = 0; index < edge.size(); ++index) {
            for (const auto& sight : outcomes[index]) Take(edge[index], sight, found);
        }
        return found;
    }

    /// Whatever else has been chosen there, a control leads to the same screen.
    static std::string SituationOf(const Look& look) {
        // Controls and currencies are left out, so looks that differ only in these share what has
        // been tapped.
        return Strings::Join("|", look.Stack) + look.Tab + look.RaceMode + look.Back;
    }

    /// What has been tapped in the same situation, by a shorter way, need not be tapped again.
    Errand ErrandTo(const Place& place) {
        const auto& look = place.Look;
        // This makes the entry even if no control is wanted. LeadsTo takes its presence as the
        // sign that the walk has gone on from this situation.
        auto& tapped = _tapped[SituationOf(look)];
        auto& listed = _tappedLists[look.Screen()];
        Errand errand{.Way = place.Way};
        for (const auto& control : look.Controls) {
            if (!IsWanted(control)) continue;
            // At the first visit to a screen a control goes into both lists. In another situation
            // of that screen it is tapped again, but only by its first item.
            if (tapped.insert(control).second) errand.Controls.push_back(control);
            if (listed.insert(control).second) errand.Lists.push_back(control);
        }
        return errand;
    }

    // Also marks the first part that matches as found; Explore complains of those that never were.
    bool IsWanted(const std::string& control) {
        const auto part =
            std::ranges::find_if(_options.Only, [&](const auto& each) { return Strings::Contains(control, each); });
        if (part != _options.Only.end()) _found.insert(*part);
        return part != _options.Only.end() || _options.Only.empty();
    }

    // Files the outcome of one tap. Complaints are noted for each, but only a tap that stays in
    // the menu and changes what can be done there may give a place for the next round.
    void Take(const Place& from, const Sight& sight, std::vector<Place>& found) {
        ++_report.Taps;
        const auto screen = from.Look.Screen();
        Place place{from.Way, sight.Look};
        place.Way.push_back(sight.Last);
        // Where the control is already known as dead or alive, emplace keeps the earlier way,
        // which is no longer than this one.
        const auto way = LineOf(place.Way);
        (sight.IsDead ? _dead : _alive).emplace(std::pair(screen, sight.Control), way);
        for (const auto& error : sight.Errors) Note(screen, "it logs an error: " + error, way);
        for (const auto& trouble : sight.Troubles) Note(screen, trouble, way);
        if (sight.Exit == "a crash") Note(screen, "a crash", way);
        if (!sight.IsSame)
            _onward[SituationOf(from.Look)].insert(sight.Exit.empty() ? SituationOf(sight.Look) : sight.Exit);
        // The onward map has to be filled before this: a tap that leaves for a race gives no
        // place, yet it is a way to the race.
        if (!sight.Exit.empty() || sight.IsSame) return;

        if (place.Look.Controls.empty() && place.Look.Back == "nothing") Note(place.Look.Screen(), "no way on", way);
        const auto look = ToJson(place.Look);
        const auto& stack = place.Look.Stack;
        const bool hasArrived = stack != from.Look.Stack;
        // True if the new stack is the old one with its top cut off, as from A, B, C to A, B. From
        // A, B to C the stack is shorter too, but nothing has been uncovered. The size is tested
        // first because std::equal reads as many entries of the old stack as the new one has.
        place.IsReturn =
            stack.size() < from.Look.Stack.size() && std::equal(stack.begin(), stack.end(), from.Look.Stack.begin());
        // Kept apart from _seen, as a look may first come up by a tap within its screen and be
        // arrived at from another only later. That arrival still has to be compared. With
        // hasArrived tested first, a look is not marked before it has one.
        if (hasArrived && _arrived.insert(look).second) _arrivals[place.Look.Screen()].push_back(place);
        if (_seen.insert(look).second) found.push_back(place);
    }

    /// Within four taps. True also where the walk has gone too little far to tell.
    bool LeadsTo(const std::string& situation, const std::function<bool(const std::string&)>& isGoal) const {
        constexpr int mostTaps = 4;
        std::set<std::string> reached{situation};
        // Five rounds for four taps: the first tests the situation itself, the last what is four
        // taps away.
        for (int taps = 0; taps <= mostTaps; ++taps) {
            // A copy, since adding to the set during the pass could follow two taps in one round.
            std::set<std::string> next = reached;
            for (const auto& each : reached) {
                // What lacks "Layer" is taken for a scene. It is the end of a way, so that nothing
                // has been tapped there does not mean that the walk stopped short.
                const bool isExit = !Strings::Contains(each, "Layer");
                // Situations found in the last round have not been gone on from, and so count as
                // leading anywhere.
                if (isGoal(each) || (!isExit && !_tapped.contains(each))) return true;
                if (const auto onward = _onward.find(each); onward != _onward.end())
                    next.insert(onward->second.begin(), onward->second.end());
            }
            reached = std::move(next);
        }
        return false;
    }

    void CheckWaysOn() {
        // The tests get either a situation or the bare name of a scene. So the race is matched as
        // a whole, and the layers as a part of a longer text.
        const std::pair<std::string_view, std::function<bool(const std::string&)>> goals[] = {
            {"a race", [](const auto& each) { return each == RaceScenes::Preparation; }},
            {"the shop", [](const auto& each) { return Strings::Contains(each, "ShopCashLayer"); }},
            {"the home", [](const auto& each) { return each.starts_with("MainPvPLayerPvp"); }}};
        for (const auto& [screen, places] : _arrivals) {
            // Each arrival is tested, since the ways out of one screen may depend on what lies
            // under it. Note still keeps only one complaint for a screen and a goal.
            for (const auto& place : places) {
                for (const auto& [name, isGoal] : goals) {
                    if (!LeadsTo(SituationOf(place.Look), isGoal))
                        Note(screen, fmt::format("{} is more than four taps away", name), LineOf(place.Way));
                }
            }
        }
    }

    /// What one can do on a screen right after coming to it, by all ways.
    void Compare() {
        for (const auto& [screen, places] : _arrivals) {
            // Gathered from all arrivals first, so that a control which the shortest way lacks is
            // noticed too.
            std::set<std::string> controls;
            std::set<std::string> currencies;
            for (const auto& place : places) {
                controls.insert(place.Look.Controls.begin(), place.Look.Controls.end());
                currencies.insert(place.Look.Currencies.begin(), place.Look.Currencies.end());
            }
            const auto isThere = [](const auto& names, const std::string& name) {
                return std::ranges::count(names, name) > 0 ? "there" : "missing";
            };
            // What is on the screen itself is as the player has left it.
            std::vector<Place> first;
            // If all have come by closing something, this stays empty and CompareIn has nothing to
            // do.
            std::ranges::copy_if(places, std::back_inserter(first), [](const Place& place) { return !place.IsReturn; });
            for (const auto& name : controls) {
                // The screen's name counts up to its first space, or whole if it has none: on a
                // screen "A B", the own controls begin with "A/".
                const bool isOwn = name.starts_with(screen.substr(0, screen.find(' ')) + "/");
                CompareIn(screen, isOwn ? first : places, name,
                          [&](const Look& look) { return isThere(look.Controls, name); });
            }
            for (const auto& name : currencies)
                CompareIn(screen, places, "the amount of " + name,
                          [&](const Look& look) { return isThere(look.Currencies, name); });
            CompareIn(screen, places, "the lit tab", [](const Look& look) { return look.Tab; });
            CompareIn(screen, places, "the race mode", [](const Look& look) { return look.RaceMode; });
            CompareIn(screen, places, "the back key", [](const Look& look) { return look.Back; });
        }
    }

    void CompareIn(const std::string& screen, const std::vector<Place>& places, const std::string& what,
                   const std::function<std::string(const Look&)>& feature) {
        if (places.empty()) return;
        // The shortest way is the measure, and the first place that differs is enough. Of there,
        // there and missing it notes "there and missing", with the first way and the third.
        const auto& first = places.front();
        const auto value = feature(first.Look);
        const auto other =
            std::ranges::find_if(places, [&](const Place& place) { return feature(place.Look) != value; });
        if (other == places.end()) return;

        const auto difference = fmt::format("{}: {} and {}", what, value, feature(other->Look));
        const auto ways = fmt::format("{}\n    {}", LineOf(first.Way), LineOf(other->Way));
        Note(screen, difference, ways);
    }

    /// What has been found by the same ways has one cause.
    void Note(const std::string& screen, const std::string& what, const std::string& ways) {
        Note(screen, what, ways, ReasonFor(screen, what));
    }
    void Note(const std::string& screen, const std::string& what, const std::string& ways, std::string_view reason) {
        // The first way to show a complaint is the one that is kept. A reason only decides which
        // of the two collections it goes to.
        if (!_noted.insert(screen + what).second) return;
        auto& findings = reason.empty() ? _faults : _listed;
        auto& finding = findings[{screen, ways}];
        // Complaints with the same ways add up in one text. Each brings its own line break, as
        // TextsOf puts the screen right before them.
        finding += "\n  " + what;
        if (!reason.empty()) finding += fmt::format(" ({})", reason);
    }

    using Findings = std::map<std::pair<std::string, std::string>, std::string>;  ///< By the screen and the ways to it.

    static std::vector<std::string> TextsOf(const Findings& findings) {
        std::vector<std::string> texts;
        for (const auto& [place, what] : findings)
            texts.push_back(fmt::format("{}{}\n    {}", place.first, what, place.second));
        return texts;
    }

    const WalkOptions _options;
    Scouts _scouts;
    std::set<std::string> _seen;                          ///< Looks, as is the next.
    std::set<std::string> _arrived;                       ///< Those of a screen that was another's before the last tap.
    std::map<std::string, std::vector<Place>> _arrivals;  ///< By the screen, the shortest way first.
    std::map<std::string, std::set<std::string>> _tapped;       ///< Controls, by the situation.
    std::map<std::string, std::set<std::string>> _onward;       ///< Situations and scenes that one tap leads to.
    std::map<std::string, std::set<std::string>> _tappedLists;  ///< Controls, by the screen.
    /// The ways to the controls that have changed nothing, by the screen and the name, and to those that have. One item
    /// of a list may be the one that has been chosen, and so is in both.
    std::map<std::pair<std::string, std::string>, std::string> _dead;
    std::map<std::pair<std::string, std::string>, std::string> _alive;
    std::set<std::string> _noted;
    std::set<std::string> _found;  ///< Of those that alone are wanted.
    Findings _faults;
    Findings _listed;
    WalkReport _report;
};

}  // namespace

const std::vector<Walker>& WalkersAtHome() {
    static const std::vector<Walker> walkers{
        {"new", {.Level = 1}},
        {"level 5", {.Level = 5, .Stages = 4}},
        {"developed",
         {.Level = 30, .Cash = 250'000, .Gold = 4'800, .Cars = {102, 201, 202, 301}, .Parts = 40, .Maps = 2}}};
    return walkers;
}

const std::vector<Walker>& WalkersOnline() {
    static const AccountWishes racer{.Level = 12, .Gold = 900, .Cars = {102, 201}, .OnlineRaces = 5};
    static const std::string toRooms = "go PvpButton LobbyTab\n";
    static const std::string toOwnRoom = toRooms + "go CreateRoomButton\n";
    static const std::string toSearch = "go PvpButton PlayRankButton FindMatchButton\n";
    // Ends inside a "go" command, so what is appended has to begin with further targets and not
    // with a new command.
    static const std::string toResults =
        "wait-scene GamePlayBoostrap 60\n"
        "win-alone\n"
        "wait-text \"TAP TO CONTINUE\"\n"
        "go CutSceneLayer ";
    // The stranger joins once the player's own room has been made, but opens a room before the
    // player goes to the list.
    static const std::vector<Walker> walkers{
        {"owner", racer, toOwnRoom + "stranger-joins"},
        {"guest", racer, "stranger-opens\n" + toRooms + "go JoinButton"},
        {"rooms", racer, "stranger-opens\n" + toRooms},
        {"search", racer, toSearch},
        {"room results", racer,
         toOwnRoom + "go AddBotButton StartGameButton OkButton\n" + toResults + "SkipAnimationBtn"},
        {"ranked results", racer, toSearch + toResults + "ContinueBtn SkipAnimationBtn ContinueBtn\nseconds 4"}};
    return walkers;
}

// Each may stand anywhere in a control's name, as IsWanted looks for parts.
const std::vector<std::string>& ControlsBetweenSections() {
    static const std::vector<std::string> controls{"Side/Missions", "Ways/GoButton", "StartMapButton", "Bar/CashChip",
                                                   "Tabs/Garage",   "DetailButton",  "Tabs/Campaign",  "MoreButton",
                                                   "Row/Market",    "BackButton"};
    return controls;
}

// Gives the faults in full, but of the listed findings only their number.
std::string WalkReport::ToText() const {
    return fmt::format("{}\n{} screens, {} taps, {} faults, and {} findings that are listed\n",
                       Strings::Join("\n", Faults), Screens, Taps, Faults.size(), Listed.size());
}

// Each call has an Exploration of its own, so no walk skips what an earlier one has tapped.
WalkReport Walk(const Walker& walker, const WalkOptions& options) {
    return Exploration(walker, options).Explore();
}

}  // namespace driver
