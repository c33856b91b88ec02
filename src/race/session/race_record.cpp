#include "race/session/race_record.h"

#include "data/rules/race/race_rewards.h"
#include "race/session/leader_board_controller.h"
#include "race/session/race_level_utilities.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/race/game_static.h"

namespace race {
namespace {

bool IsOut(const BaseCarController& car) {
    return car.ActionTracker->IsKnockedOut || car.IsDestroyedByRocket();
}

/// Such races stop the cars wherever they are.
bool EndsByTheClock() {
    const auto mode = GameStatic::Mode();
    return mode == ModePlay::Elimination || mode == ModePlay::Rocket || mode == ModePlay::CheckPoint;
}

/// When the car came home, or went out; absent before. Online the match server says so, perhaps before the car gets
/// there on this device.
std::optional<float> EndTime(const BaseCarController& car) {
    const auto& tracker = *car.ActionTracker;
    const bool hasEnded = tracker.RaceEnded || GameStatic::Network() == GameMode::PvP;
    return hasEnded && tracker.FinishRaceTime.HasValue() ? std::optional(tracker.FinishRaceTime.Value()) : std::nullopt;
}

/// When a car that is still on its way will be home, at its pace so far.
float ExpectedFinishTime(const BaseCarController& car) {
    constexpr float SlowestPace = 20;
    const float time = car.ActionTracker->CurentRaceTime();
    const float pace = time > 0 ? car.CurrentDistance() / time : 0;
    const float way = car.Path()->Length() * static_cast<float>(GameStatic::LapCount());
    return time + (way - car.CurrentDistance()) / std::max(SlowestPace, pace);
}

}  // namespace

RaceRecord::RaceRecord(Weak<LeaderBoardController> order, Counters counters)
    : _order(std::move(order)), _counters(std::move(counters)) {}

bool RaceRecord::IsBehind(const BaseCarController& car, const BaseCarController& other) {
    const bool isOut = IsOut(car);
    if (isOut != IsOut(other)) return isOut;

    const auto time = EndTime(car), otherTime = EndTime(other);
    if (time && otherTime && *time != *otherTime) return isOut ? *time < *otherTime : *otherTime < *time;
    if (isOut) return false;
    if (time.has_value() != otherTime.has_value() && !EndsByTheClock()) return !time;

    // Those that race on may pass a car that has been stopped, but no longer take its place.
    const bool isSettled = car.CurrentState == RacerState::Finish && other.CurrentState != RacerState::Finish;
    return !isSettled && car.CurrentDistance() < other.CurrentDistance();
}

int RaceRecord::RocketHitsToWin() {
    return Rules::RocketHitsToWin(RaceLevelUtilities::CurrentRaceLevel());
}

bool RaceRecord::IsQualified(CarHandle car) const {
    const auto mode = GameStatic::Mode();
    const bool hasWinningPlace =
        !IsOut(*car) && _order->RankOf(car) <= RaceLevelUtilities::GetWinningPositionsRequirement(mode);
    const auto isGoalReached = IsGoalReached(mode);
    return isGoalReached ? *isGoalReached && (car->IsPlayerCar || hasWinningPlace) : hasWinningPlace;
}

std::optional<bool> RaceRecord::IsGoalReached(ModePlay mode) const {
    switch (mode) {
        case ModePlay::Rocket: return _counters.RocketHits->Value() >= RocketHitsToWin();
        case ModePlay::CheckPoint:
            return _counters.Timer->Value() >= 0 && _counters.Gates->Value() >= _counters.GatesToPass->Value();
        // The race's own clock runs on after the finish.
        case ModePlay::TimeTrial:
            return Player::CurrentCar()->ActionTracker->CurentRaceTime() <= _counters.Timer->Value();
        default: return std::nullopt;
    }
}

RaceRecord::Entries RaceRecord::AllCars() const {
    _order->Settle();
    Entries entries;
    float latest = 0;
    for (const auto& car : _order->CarLeaderBoard()) {
        const auto end = EndTime(*car);
        latest = end ? *end : std::max(latest, ExpectedFinishTime(*car));
        entries.Add(car, {.FinalPosition = entries.Count() + 1,
                          .FinishTime = latest,
                          .CurrentTime = end.value_or(car->ActionTracker->CurentRaceTime()),
                          .CheckPointIndexsPassed = car->ActionTracker->CheckPointIndexReached,
                          .Eliminated = car->ActionTracker->IsKnockedOut,
                          .FinishedCurrentRace = car->FinishedRace(),
                          .Qualified = IsQualified(car)});
    }
    return entries;
}

}  // namespace race
