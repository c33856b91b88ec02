#pragma once

#include <map>
#include <optional>

#include "data/records/enums/progression_enums.h"
#include "data/records/matchmaking/lobby.h"
#include "tests/driver/contest.h"
#include "tests/driver/driver.h"

namespace driver {

struct RaceOptions {
    int Map = 0;  ///< Both from 0.
    int Level = 0;
    std::optional<ModePlay> Mode;  ///< Play the map's stage of this mode, in place of `Level`.
    /// Drive a car of the tier and power that the stage asks for, not a new account's.
    bool Prepared = false;
    bool Draw = false;
    bool Play = false;                 ///< With a `ScriptedPlayer`; otherwise nobody touches the screen.
    bool Expert = false;               ///< The scripted player is an expert.
    std::filesystem::path ShotFolder;  ///< Empty: no screenshots.
};

/// How a race went. The counts are of all cars, and the times run from the start signal to the player's finish.
struct RaceReport {
    struct Standing {
        std::string Name;
        bool IsPlayer = false;
        std::string State;
        float Distance = 0;

        bool operator==(const Standing&) const = default;
    };

    /// On one line.
    std::string ToJson() const;

    std::string Mode;
    bool Finished = false;
    bool Qualified = false;
    int Place = 0;                       ///< From 1.
    std::map<std::string, float> Deeds;  ///< The player's achievements, in their units.
    int Score = 0;                       ///< What they are worth.
    int Stars = 0;                       ///< None for a race that was lost.
    double SimulatedSeconds = 0;
    double Timer = 0;  ///< The seconds that the mode's clock then shows.
    double WallSeconds = 0;
    int Respawns = 0;
    int ItemsUsed = 0;
    int Hits = 0;
    int Errors = 0;
    driver::Contest Contest;
    std::vector<Standing> Standings;
};

/// The first stage of the mode on a map, from 0; each map has them in an order of its own. Needs the design.
int LevelOf(int map, ModePlay mode);
/// Starts a campaign stage through the real scenes, and waits until its cars stand on the grid. The device is offline
/// unless the driver has a server. A prepared player drives the first car that the map lets in, upgraded to the stage's
/// power.
void EnterRace(Driver& driver, int map, int level, bool isPrepared = false);
/// The two halves of that: readies the player, and waits for the cars.
void PrepareRace(Driver& driver);
void WaitForRace(Driver& driver);
/// Hands over an online race on the track of the map's first stage, as a matchmaker's start would: the room's members
/// race each other, and `seat` is the player's. Its scenes are still to be loaded.
void PrepareOnlineRace(const Shared<Lobby>& room, int seat, int map = 0);
/// From the menu scene into a campaign stage, until the loading screen has gone.
void EnterRaceFromMenu(Driver& driver, int map, int level);
/// After the game's start: skips a new player's tutorial, and goes on from the home to the first stage.
void WaitForStage(Driver& driver);
/// Through the pause panel.
void SkipTutorial(Driver& driver);
void WaitForStartSignal(Driver& driver);
/// To a crawl, so that the outcome does not hang on how the car drives.
void HoldBack(Weak<BaseCarController> car);
/// Cuts the race short, with the player home in that place.
void FinishIn(Driver& driver, int place);
/// Of an online race that is about to load, without its match server: all cars come home in the order of the grid.
void WinAlone(Driver& driver);
/// Taps through the pages after the finish, each once it has settled, until the race has gone.
void ReadResults(Driver& driver);
/// Plays the race that has been entered until the player's finish, or gives up after ten minutes of it.
RaceReport FinishRace(Driver& driver, const RaceOptions& options = {});

/// All of that, up to the results of a campaign race.
RaceReport PlayRace(Driver& driver, const RaceOptions& options);

}  // namespace driver
