#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "tests/driver/account.h"

namespace driver {

/// Whose home a walk begins at.
struct Walker {
    std::string_view Name;
    AccountWishes Wishes;
};
/// A new player, one at level 5 and one who has come far.
const std::vector<Walker>& Walkers();

struct WalkOptions {
    int Depth = 4;                  ///< In taps from the home.
    int Helpers = 1;                ///< Processes that share the work.
    bool IsOffline = false;         ///< The network goes once the home shows.
    double SecondsForCall = 0;      ///< From then on too.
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
