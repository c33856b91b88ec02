// What the results page says of a race.

#include <algorithm>
#include <optional>
#include <vector>

#include <fmt/format.h>

#include "data/records/campaign/campaign_progress.h"
#include "data/records/matchmaking/lobby.h"
#include "engine/gui/text/text.h"
#include "net/store/progress/race_results.h"
#include "race/blackboard/game_world.h"
#include "race/hud/progress/lap_progress_ui.h"
#include "race/results/race_kind.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "tests/driver/truths/race_standing.h"
#include "tests/driver/truths/reading.h"

namespace driver {
namespace {

// What one line of the standings says, copied out so that the checks can sort and compare lines
// without going back to the page.
struct Row {
    int Place = 0;
    std::string Name;
    std::string Time;
    // Whether a score can be read in the line, which the checks take as the page's word that this
    // car has won.
    bool HasScore = false;
    bool IsPlayer = false;
};

/// The best first.
std::vector<Row> Rows() {
    // Stays empty while no results show, so checks that loop over the rows then find nothing to
    // complain of.
    std::vector<Row> rows;
    if (const auto results = ResultsInView()) {
        for (const auto& item : results->FindAllInChildren<RaceStandingItem>()) {
            // The place and the player's mark come from the item's data, the rest from the text as
            // it shows. A hidden text is therefore empty here.
            rows.push_back({item->Data().RankNumber(), Read(*item, "NameText"), Read(*item, "TimeText"),
                            !Read(*item, "ScoreText").empty(), item->Data().IsPlayer});
        }
    }
    std::ranges::sort(rows, {}, &Row::Place);
    return rows;
}

std::string_view VerdictOf(const Row& row) {
    return row.HasScore ? "qualified" : "not qualified";
}

std::optional<Row> PlayersRow() {
    const auto rows = Rows();
    const auto row = std::ranges::find_if(rows, &Row::IsPlayer);
    // Returns a copy, because the list that the row was found in ends with this function.
    return row == rows.end() ? std::nullopt : std::optional(*row);
}

std::string PlacesInOrder() {
    const auto results = ResultsInView();
    // While the player's row is still climbing, its height does not yet tell its place.
    if (!results || !AreAtRest(*results)) return "";

    auto items = results->FindAllInChildren<RaceStandingItem>();
    // Sorted by height, the highest first, so that it is the look of the page that is tested and
    // not the order of the items in the scene.
    std::ranges::sort(items, std::greater(), [](const auto& item) { return item->GetTransform()->Position().y; });
    for (int row = 0; const auto& item : items) {
        const auto place = NumbersIn(Read(*item, "RankNumberText"));
        // The row is counted before its number is looked at, so an unreadable one still takes up
        // its position: after 1 and a blank, a 3 is rightly in row 3.
        if (++row; !place.empty() && place[0] != row) return fmt::format("{} stands in row {}", place[0], row);
    }
    return "";
}

/// Minutes, seconds and perhaps hundredths. Empty for a car that was still racing, and where the page shows no times.
std::vector<int> TimeOf(const Row& row) {
    return RaceKind::IsPvP() ? std::vector<int>() : NumbersIn(row.Time);
}

std::string TimesInOrder() {
    // The clock or the hits decide these two.
    if (GameStatic::Mode() == ModePlay::Rocket || GameStatic::Mode() == ModePlay::CheckPoint) return "";

    const auto rows = Rows();
    // Compares neighbours only, starting at the second row, so a list of one row or none passes.
    for (std::size_t index = 1; index < rows.size(); ++index) {
        const auto better = TimeOf(rows[index - 1]);
        const auto worse = TimeOf(rows[index]);
        // Cars without a time cannot be compared, and equal times may stand in either order.
        if (better.empty() || worse.empty() || better == worse) continue;
        // The lists compare number by number, so 1, 24 is less than 1, 25. Normally the better
        // place needs the shorter time; in an elimination race it needs the longer one, as that
        // car stayed in for longer. The complaint comes when the order is the opposite of that.
        if ((better < worse) == RaceKind::IsElimination())
            return fmt::format("{} with {} is before {} with {}", rows[index - 1].Name, rows[index - 1].Time,
                               rows[index].Name, rows[index].Time);
    }
    return "";
}

/// Absent when several have that name, or when the car was still racing as the player finished.
Weak<BaseCarController> CarOf(const Row& row) {
    const auto own = Player::CurrentCar();
    if (row.IsPlayer) return own;

    // Online they are in the order of the seats.
    const auto cars = GameWorldBlackboard::GetStoredVehicleList();
    // The seat serves as index for both lists, which pairs each car with the member whose name the
    // page shows.
    const auto& members = GameStatic::Race().LobbyMembers;
    Weak<BaseCarController> found;
    for (int seat = 0; seat < cars.Count(); ++seat) {
        const auto car = cars[seat];
        const auto name = RaceKind::IsPvP() ? members[seat]->Data->ProfileData->Name.Str() : car->Name();
        if (name != row.Name || car == own) continue;
        // A second car of that name makes it impossible to tell whose row this is.
        if (found) return nullptr;
        found = car;
    }
    // Offline, a car counts only if its time is no longer than the player's: when the player took
    // 90 s, one with 88 s is compared and one with 95 s is not. Online, having finished is enough.
    const bool isDecided =
        found && found->FinishedRace() &&
        (RaceKind::IsPvP() || found->ActionTracker->CurentRaceTime() <= own->ActionTracker->CurentRaceTime());
    return isDecided ? found : nullptr;
}

std::string PlacesOfTheRace() {
    for (const auto& row : Rows()) {
        const auto car = CarOf(row);
        // The default places only fill the gap for a row without a certain car, which the next
        // condition passes over.
        const auto places = car ? PlacesOf(car) : Places();
        if (car && !places.Contains(row.Place))
            return fmt::format("{} is {}, by the cars {} to {}", row.Name, row.Place, places.Best, places.Worst);
    }
    return "";
}

std::string ScoresOfWinners() {
    // With 0 the check is skipped, both online and in modes where something other than the place
    // decides.
    const int winners = RaceKind::IsPvP() ? 0 : WinningPlaces();
    if (winners == 0) return "";

    for (const auto& row : Rows()) {
        // An elimination row without a time belongs to a car that was still racing, so its score
        // is not judged.
        const bool isUndecided = RaceKind::IsElimination() && TimeOf(row).empty();
        // With 3 winners, place 3 must have a score and place 4 must not.
        if (!isUndecided && row.HasScore != (row.Place <= winners))
            return fmt::format("place {} of a {} with {} winners reads '{}'", row.Place, KindOfRace(), winners,
                               VerdictOf(row));
    }
    return "";
}

std::string Verdict() {
    const auto own = PlayersRow();
    if (!own) return "";

    const auto places = PlacesOf(Player::CurrentCar());
    const int winners = WinningPlaces();
    // If 3 places win and the cars allow 3 to 4, either verdict could be right. Past this line the
    // whole range lies on one side of the limit, so Best can speak for it. With 0 winners this
    // never holds, since Best is at least 1.
    if (places.Best <= winners && winners < places.Worst) return "";

    const bool isQualified = RaceManager::Instance()->IsQualified(Player::CurrentCar());
    // Where places do not decide, the race's own verdict stands in, so only the score on the page
    // is left to test.
    const bool isWon = winners > 0 ? places.Best <= winners : isQualified;
    if (isWon != isQualified)
        return fmt::format("a {} takes place {} for {}", KindOfRace(), places.Best, isQualified ? "won" : "lost");
    return RaceKind::IsPvP() || own->HasScore == isWon
               ? ""
               : fmt::format("a {} is {}, and reads '{}'", KindOfRace(), isWon ? "won" : "lost", VerdictOf(*own));
}

std::string Report() {
    const auto own = RaceKind::IsPvP() ? std::nullopt : PlayersRow();
    if (!own) return "";
    const int reported = QuorUtils::PlayerRank();
    // The limit is the podium in each mode, not WinningPlaces. In an offline Solo race, where one
    // place wins, a second place without a score must still be reported as a number beyond the
    // podium.
    return own->HasScore == (reported <= PodiumPlaces)
               ? ""
               : fmt::format("place {} has been reported for a {} that reads '{}'", reported, KindOfRace(),
                             VerdictOf(*own));
}

std::string TargetTime() {
    const auto own = GameStatic::Mode() == ModePlay::TimeTrial ? PlayersRow() : std::nullopt;
    // Includes displays that are switched off, as the target is read from the HUD while the
    // results are showing.
    const auto hud = own ? InTheHud<LapProgressUI>(Inactive::Include) : nullptr;
    if (!hud) return "";

    const auto secondsIn = [](std::string_view clock) {
        int seconds = 0;
        // Each further number multiplies what came before by 60: "01m:24s" gives 1, then 60 * 1 +
        // 24 = 84.
        for (const int number : NumbersIn(clock)) seconds = 60 * seconds + number;
        return seconds;
    };
    const auto target = hud->FindDescendant("TimeRequestClockField")->Find<Text>()->PlainText();
    // A time equal to the target still counts as kept.
    return own->HasScore == (secondsIn(own->Time) <= secondsIn(target))
               ? ""
               : fmt::format("{} for '{}' reads '{}'", own->Time, target, VerdictOf(*own));
}

std::string Names() {
    constexpr int FewestLetters = 4;
    const auto results = ResultsInView();
    if (!results) return "";
    for (const auto& item : results->FindAllInChildren<RaceStandingItem>()) {
        // Takes the text object itself, since its layout is needed to tell how much of the name
        // fits.
        const auto name = item->FindDescendant("NameText")->Find<Text>();
        const auto& lines = name->CurrentLayout().Lines();
        // Only a first line that was cut can fail: with 3 letters left it is reported, with 4 it
        // passes. A short name that fits whole is fine.
        if (!lines.empty() && lines[0].IsCut && lines[0].End - lines[0].Begin < FewestLetters)
            return fmt::format("{} letters are left of {} in a {}", lines[0].End - lines[0].Begin, name->PlainText(),
                               KindOfRace());
    }
    return "";
}

// The page stands still, and a player in a hurry leaves it at once.
const TruthSet resultsTruths{
    {"The results list the cars by place.", PlacesInOrder, 0},
    {"The times of the results go with the places.", TimesInOrder, 0},
    {"The results give each car the place that it had in the race.", PlacesOfTheRace, 0},
    {"Only winners have a score in the results.", ScoresOfWinners, 0},
    {"The results say whether the race is won.", Verdict, 0},
    {"A race is reported as its results say.", Report},
    {"Whoever keeps within the target time wins.", TargetTime, 0},
    {"The names in the results can be read.", Names, 0},
};

}  // namespace
}  // namespace driver
