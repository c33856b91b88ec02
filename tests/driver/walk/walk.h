#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "tests/driver/account.h"

namespace driver {

/// Where a walk begins.
struct Walker {
    std::string_view Name;
    AccountWishes Wishes;
    std::string Way{};  ///< The commands that lead there from the home.
};
/// At home: a new player, one at level 5 and one who has come far.
const std::vector<Walker>& WalkersAtHome();
/// In a room as its owner and as a guest, in the list of rooms, in a ranked search, and at the results of a race from a
/// room and of a ranked one.
const std::vector<Walker>& WalkersOnline();

struct WalkOptions {
    int Depth = 4;                  ///< In taps from the start.
    int Helpers = 1;                ///< Processes that share the work.
    bool IsOffline = false;         ///< The network goes once the home shows.
    double SecondsForCall = 0;      ///< From then on too.
    bool IsTroubled = false;        ///< Each tap is also made in all the ways of `Troubles`.
    std::vector<std::string> Only;  ///< Parts of the controls' names. Others are not tapped, unless this is empty.
};

/// For `Only`: the ways between the menu's sections, where most has gone wrong.
const std::vector<std::string>& ControlsBetweenSections();

struct WalkReport {
    std::string ToText() const;

    int Screens = 0;
    int Taps = 0;
    std::vector<std::string> Faults;  ///< Each with the ways to it.
    std::vector<std::string> Listed;  ///< The same for what may be so, with the reason.
};

/// Taps every control of every screen, and compares what each screen offers by all ways that lead to it. What is meant
/// to differ is listed in "meant.cpp". Call it while no other thread runs.
WalkReport Walk(const Walker& walker, const WalkOptions& options);

}  // namespace driver
