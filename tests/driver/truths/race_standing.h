#pragma once

#include <string>

#include "race/hud/screen/game_play_ui.h"
#include "race/results/screen/race_standings.h"
#include "race/session/race_manager.h"
#include "tests/driver/truths/truth.h"

// How a race stands, told from its cars alone, so that whatever shows it can be held to that.
namespace driver {

/// From the start signal until the menu loads behind its results, for which the race's parameters already change.
/// Absent while it is paused, since the HUD then stands still too, and in the tutorial, whose cars only keep the player
/// company.
Weak<RaceManager> RaceInView();

/// The root of that race's screen, which alone has to be searched then: a race has thousands of other objects.
Weak<GamePlayUI> RaceScreen();
/// Absent when no race is in view, or it has no such display.
template <class Display>
Weak<Display> InTheHud(Inactive inactive = Inactive::Skip) {
    const auto screen = RaceScreen();
    return screen ? screen->FindInChildren<Display>(inactive) : nullptr;
}

/// Such as "Solo race" or "ranked race", or "finished Solo race" when the player's car has ended it.
std::string KindOfRace();

/// From 1. Cars that are close together may take any of several places.
struct Places {
    bool Contains(int place) const { return Best <= place && place <= Worst; }

    int Best = 1;
    int Worst = 1;
};
Places PlacesOf(const Weak<BaseCarController>& car);

/// The cars that have not been knocked out of an elimination race; 0 once that can no longer be told.
int CarsLeft();

/// How many places win; 0 where something else does.
int WinningPlaces();

/// The standings on the results page. Absent while they do not show.
Weak<RaceStandings> ResultsInView();
/// Whether the player's row has climbed to its place, and all rewards have come.
bool AreAtRest(const RaceStandings& results);

}  // namespace driver
