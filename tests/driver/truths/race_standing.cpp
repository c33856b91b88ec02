#include "tests/driver/truths/race_standing.h"

#include <cmath>
#include <limits>

#include <fmt/format.h>

#include "common/time/time_system.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/race/mode_configs.h"
#include "data/records/race/race_level.h"
#include "engine/scene/scene.h"
#include "race/results/race_kind.h"
#include "race/results/screen/end_game_ui.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/vehicle/attachments/status_effects.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/race/game_static.h"
#include "tests/driver/truths/reading.h"
#include "ui/layers/layer_manager.h"

namespace driver {
namespace {

/// In the scenes of the race in view, which have thousands of objects.
template <class Screen>
Weak<Screen> FindOnce() {
    if (!RaceInView()) return nullptr;

    struct Found {
        Weak<Screen> Known;
    };
    auto& known = Global<Found>().Known;
    if (!known) known = Scenes::Find<Screen>();
    return known;
}

constexpr float CloseSeconds = 0.05f;
constexpr float CloseMetres = 5;
constexpr float SecondsToElimination = 4.5f;  ///< A little more than a player's car stands before it is out.

List<Weak<BaseCarController>> Cars() {
    return RaceManager::Instance()->LeaderBoard->CarLeaderBoard();
}

/// To the finish, which the match server has measured online.
float SecondsRaced(const BaseCarController& car) {
    const auto& tracker = *car.ActionTracker;
    return GameStatic::Network() == GameMode::PvP && tracker.FinishRaceTime.HasValue() ? tracker.FinishRaceTime.Value()
                                                                                       : tracker.CurentRaceTime();
}

/// Whether it has driven all laps, which in an elimination race may be before the rounds end.
bool IsHome(const BaseCarController& car) {
    return car.CurrentLap > GameStatic::LapCount();
}

/// Above 1 when the first car is ahead, and below -1 when the other is. Between them it is too close to tell.
float LeadOf(const BaseCarController& car, const BaseCarController& other) {
    const float longer = (SecondsRaced(car) - SecondsRaced(other)) / CloseSeconds;
    const float further = (car.CurrentDistance() - other.CurrentDistance()) / CloseMetres;
    switch (GameStatic::Mode()) {
        case ModePlay::Elimination:
            if (IsHome(car) && IsHome(other)) return -longer;
            if (IsHome(car) || IsHome(other) || std::abs(longer) <= 1) return further;
            // A player who has been stopped goes on counting as one who races, and so may outlast the next to go.
            return std::abs(longer) * CloseSeconds < SecondsToElimination && longer * further < 0 ? 0 : longer;
        case ModePlay::CheckPoint: return further;  // The clock ends it for all, wherever they are.
        case ModePlay::Rocket:
            // The others drive on when the clock has stopped the player.
            return car.CurrentState == RacerState::Race && other.CurrentState == RacerState::Race ? further : 0;
        default: break;
    }
    if (car.FinishedRace() && other.FinishedRace()) return -longer;
    // Where a test has ended a car's race on the way, it may also be behind.
    if (car.FinishedRace()) return std::max(further, 0.0f);
    return other.FinishedRace() ? std::min(further, 0.0f) : further;
}

}  // namespace

Weak<RaceManager> RaceInView() {
    const auto race = RaceManager::Instance();
    const bool isOn = race && race->CurrentState == RaceManager::State::Race && race->LeaderBoard &&
                      race->LeaderBoard->Count() > 0 && !Player::Ins()->IsInTutorial && !TimeSystem::IsPause();
    return isOn && !LayerManager::Instance() ? race : nullptr;
}

Weak<GamePlayUI> RaceScreen() {
    return FindOnce<GamePlayUI>();
}

std::string KindOfRace() {
    const std::string kind = RaceKind::IsRanked()     ? "ranked"
                             : RaceKind::IsFromRoom() ? "room's"
                                                      : std::string(EnumName(GameStatic::Mode()));
    return fmt::format("{}{} race", Player::CurrentCar()->FinishedRace() ? "finished " : "", kind);
}

Places PlacesOf(const Weak<BaseCarController>& car) {
    Places places;
    for (const auto& other : Cars()) {
        if (other == car) continue;
        const float lead = LeadOf(*car, *other);
        places.Best += lead < -1 ? 1 : 0;
        places.Worst += lead <= 1 ? 1 : 0;
    }
    return places;
}

int CarsLeft() {
    float longest = 0;
    for (const auto& car : Cars()) longest = std::max(longest, SecondsRaced(*car));
    // The player's car is stopped a few seconds before it counts as knocked out. At the end of the race all are.
    return Cars().Count([&](const auto& car) {
        const bool isIn = IsHome(*car) || SecondsRaced(*car) > longest - CloseSeconds;
        return isIn && !car->template FindAttachment<BrokenAttachment>();
    });
}

int WinningPlaces() {
    if (GameStatic::Network() == GameMode::PvP) return PodiumPlaces;
    switch (GameStatic::Mode()) {
        case ModePlay::Standard: return PodiumPlaces;
        case ModePlay::Solo: return 1;
        case ModePlay::Elimination: return GameStatic::Race().RaceLevel->EliminationRoundConfig->WinningPositions;
        default: return 0;
    }
}

Weak<RaceStandings> ResultsInView() {
    const auto car = RaceInView() ? Player::CurrentCar() : nullptr;
    const auto page = car && car->FinishedRace() ? FindOnce<EndGameUi>() : nullptr;
    const auto standings =
        page && page->CurrentStep() == EndGameUi::Step::RaceStandings ? page->FindInChildren<RaceStandings>() : nullptr;
    return standings && IsShown(standings->GetObject()) ? standings : nullptr;
}

bool AreAtRest(const RaceStandings& results) {
    return results.FindInParents<EndGameUi>()->FindDescendant("ContinueBtn")->IsActiveInHierarchy();
}

}  // namespace driver
