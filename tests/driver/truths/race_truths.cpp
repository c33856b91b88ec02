// What the HUD says of a race.

#include <algorithm>

#include <fmt/format.h>

#include "engine/gui/text/text.h"
#include "multiplayer/match/client_network_manager.h"
#include "multiplayer/match/herald.h"
#include "multiplayer/match/network_updater.h"
#include "race/hud/elements/clock_ui.h"
#include "race/hud/progress/game_mode_progress_ui.h"
#include "race/hud/progress/lap_progress_ui.h"
#include "race/hud/standings/leader_board_tab_ui.h"
#include "race/hud/standings/leader_board_ui.h"
#include "race/hud/standings/pos_ui.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/vehicle/attachments/status_effects.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/race/game_static.h"
#include "tests/driver/truths/race_standing.h"
#include "tests/driver/truths/reading.h"

namespace driver {
namespace {

// Gives one number where the place is certain, such as "2", and a range where cars are too close
// to tell, such as "2 to 4".
std::string Name(const Places& places) {
    return places.Best == places.Worst ? std::to_string(places.Best)
                                       : fmt::format("{} to {}", places.Best, places.Worst);
}

// Like the other checks here, it returns an empty string both when the HUD agrees with the cars
// and when there is nothing to compare. Any other result is the text of the complaint.
std::string Place() {
    // Displays that are switched off count too, since the text is still compared once the car has
    // finished.
    const auto display = InTheHud<PosUI>(Inactive::Include);
    const auto car = Player::CurrentCar();
    if (!display || !car) return "";

    // It fades at the finish, too fast for a look, and its last word stays.
    const auto text = display->FindDescendant("RankIndexText");
    // Before the finish a hidden or faded text yields no numbers, and so no complaint.
    const auto shown =
        car->FinishedRace() || IsShown(text) ? NumbersIn(text->Find<Text>()->PlainText()) : std::vector<int>();
    // With one car clearly ahead and one too close to tell, the range is 2 to 3: a shown 2 or 3
    // passes, and a 4 is reported.
    const auto places = PlacesOf(car);
    return shown.empty() || places.Contains(shown[0])
               ? ""
               : fmt::format("it says {} in a {}, by the cars it is {}", shown[0], KindOfRace(), Name(places));
}

// Takes the second number of the text whose first number is checked by Place.
std::string SizeOfTheField() {
    const auto display = InTheHud<PosUI>();
    const auto shown = display ? Read(*display, "RankIndexText") : "";
    if (shown.empty()) return "";

    const bool isElimination = GameStatic::Mode() == ModePlay::Elimination;
    // A player who has been knocked out is still counted for a few seconds.
    if (isElimination && Player::CurrentCar()->FindAttachment<BrokenAttachment>()) return "";

    // Knocked-out cars no longer count in an elimination race, while elsewhere the whole leader
    // board does. The race is there to be asked, because InTheHud finds a display only while
    // RaceInView gives one.
    const int cars = isElimination ? CarsLeft() : RaceInView()->LeaderBoard->Count();
    // CarsLeft answers 0 when it cannot tell, which has to pass before the numbers are compared.
    return cars == 0 || NumbersIn(shown).at(1) == cars
               ? ""
               : fmt::format("{} in a {} of {} cars", shown, KindOfRace(), cars);
}

std::string Order() {
    const auto board = InTheHud<LeaderBoardUI>();
    // A board can be switched on and still sit in a faded group, which only IsShown notices.
    if (!board || !IsShown(board->GetObject())) return "";

    // The first tab that disagrees ends the search, so a complaint names one car even if several
    // are out of place.
    for (const auto& tab : board->FindAllInChildren<LeaderBoardTabUI>()) {
        const auto shown = Read(*tab, "IndexText");
        const auto places = PlacesOf(tab->Car());
        // A tab without a readable text is passed over first, as at(0) would throw on its empty
        // list.
        if (!shown.empty() && !places.Contains(NumbersIn(shown).at(0)))
            return fmt::format("{} is {} in a {}, by the cars {}", tab->Car()->Name(), shown, KindOfRace(),
                               Name(places));
    }
    return "";
}

std::string Lap() {
    const auto display = InTheHud<LapProgressUI>();
    const auto shown = display ? Read(*display, "CurrentLapText") + Read(*display, "TotalLapText") : "";
    const auto car = Player::CurrentCar();
    // The lap is worked out from the length of the path, so without a path there is nothing to
    // compare.
    if (shown.empty() || !car->Path()) return "";

    // At least 1, because std::clamp below needs an upper bound that is not under its lower one.
    const int laps = std::max(GameStatic::LapCount(), 1);
    // On a path of 1000 m, a car that has driven 2300 m has 2 whole laps behind it and is in lap
    // 3. After 3000 m of a race with 3 laps the sum gives 4, which is held at 3, and a distance
    // below zero still gives lap 1.
    const int lap = std::clamp(static_cast<int>(car->TraveledDistance() / car->Path()->Length()) + 1, 1, laps);
    const auto expected = fmt::format("{}/{}", lap, laps);
    return shown == expected ? "" : fmt::format("{}, by the way that the car has driven {}", shown, expected);
}

/// The cars of an online race then wait or catch up, and its clock goes on.
/// Whoever comes back gets the race's time with the wheel.
bool IsCutOff() {
    // Without a manager there is no connection to lose, so the clock is held to the race time.
    const auto manager = multiplayer::ClientNetworkManager::Instance();
    if (!manager) return false;
    // True of a herald that belongs to the player's car but is not owned. One such herald is
    // enough to put off the check of the clock.
    const auto isWithoutWheel = [](const auto& herald) {
        return herald->Vehicle() == Player::CurrentCar() && !herald->IsOwned();
    };
    return !manager->IsConnected() || multiplayer::NetworkUpdater::Get().IsReconnecting ||
           manager->Heralds().Any(isWithoutWheel);
}

std::string Clock() {
    constexpr float longestLag = 0.3f;
    const auto clock = InTheHud<ClockUI>();
    const auto car = Player::CurrentCar();
    if (!clock || !car || !IsShown(clock->GetObject()) || IsCutOff()) return "";

    // Expects minutes first and seconds second, so "01m:24s" becomes 60 * 1 + 24 = 84.
    const auto shown = NumbersIn(clock->Find<Text>()->PlainText());
    const float seconds = car->ActionTracker->CurentRaceTime();
    const int clockSeconds = 60 * shown.at(0) + shown.at(1);
    // The clock shows whole seconds, so a reading stands for the full second that follows it, with
    // the lag allowed at both ends. A clock at 84 passes from 83.7 s until just before 85.3 s of
    // race time.
    return clockSeconds <= seconds + longestLag && seconds - longestLag < clockSeconds + 1
               ? ""
               : fmt::format("{} after {:.2f} s of a {}", clock->Find<Text>()->PlainText(), seconds, KindOfRace());
}

std::string Gates() {
    const auto display = InTheHud<TimeAttackProgressUI>();
    const auto shown = display ? Read(*display, "CheckpointLeftField") : "";
    if (shown.empty()) return "";

    const int passed = Player::CurrentCar()->ActionTracker->CheckPointIndexReached.Count();
    const auto counter = Read(*display, "CurrentLapText");
    // Both texts must begin with the number of gates passed. The second may be missing, but the
    // first has been found by now.
    const bool agree = NumbersIn(shown).at(0) == passed && (counter.empty() || NumbersIn(counter).at(0) == passed);
    return agree ? "" : fmt::format("{} and {}, the car has passed {}", shown, counter, passed);
}

std::string CarsAlive() {
    const auto display = InTheHud<EliminationProgressUI>();
    const auto shown = display ? Read(*display, "CarAliveField") : "";
    // A missing text and a count that CarsLeft cannot tell both end up as 0, and the next line
    // lets both pass without looking at the numbers.
    const int left = shown.empty() ? 0 : CarsLeft();
    return left == 0 || NumbersIn(shown).at(0) == left
               ? ""
               : fmt::format("{} in a {}, and {} are left", shown, KindOfRace(), left);
}

/// The hits or gates that the HUD counts, out of those that it asks for.
std::string Goal() {
    // The gates are looked for only when there is no display for hits, so one goal at most is
    // judged.
    const auto hits = InTheHud<RocketModeUI>();
    const auto gates = hits ? nullptr : InTheHud<TimeAttackProgressUI>();
    const auto shown = hits ? Read(*hits, "RocketHitTxt") : gates ? Read(*gates, "CheckpointLeftField") : "";
    if (shown.empty()) return "";

    const auto numbers = NumbersIn(shown);
    // The first number is what has been reached and the second what is asked for. Reaching it
    // exactly is enough.
    const bool isReached = numbers.at(0) >= numbers.at(1);
    // Compares the two answers in both directions: a goal that is reached without qualifying is as
    // wrong as qualifying without reaching it.
    if (isReached == RaceInView()->IsQualified(Player::CurrentCar())) return "";
    // For "3/3" without a win the complaint reads "just enough hits do not win: 3/3", and for
    // "2/3" with one "too few hits win: 2/3".
    const std::string_view amount = !isReached ? "too few" : numbers[0] == numbers[1] ? "just enough" : "enough";
    return fmt::format("{} {} {}: {}", amount, hits ? "hits" : "gates", isReached ? "do not win" : "win", shown);
}

// Gates and Goal may read the same text, but Gates holds its first number to the car, while Goal
// holds both numbers to the outcome of the race.
const TruthSet raceTruths{
    {"The HUD shows the player's place.", Place},
    {"The HUD shows how many cars race.", SizeOfTheField},
    {"The HUD lists the cars by their places.", Order},
    {"The HUD shows the lap.", Lap, 2},  // It pops before it changes.
    {"The HUD's clock shows the time of the race.", Clock, 0.25},
    {"The HUD counts the gates that were passed.", Gates},
    {"The HUD counts the cars that are left.", CarsAlive},
    {"Whoever reaches what the HUD asks for wins.", Goal},
};

}  // namespace
}  // namespace driver
