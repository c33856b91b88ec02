/*
 * Takes the race from loading through the rev phase to the race itself, and updates the clock,
 * laps and standings each frame. The end of loading triggers `Init`, which collects the cars and
 * creates the leaderboard and the record. Events or the end of the countdown then move the state
 * on, and `Process` acts by that state. The clock and counters are shared variable objects, so the
 * record judges by the same values that others see.
 */
#include "race/session/race_manager.h"

#include <algorithm>

#include "common/events/channels.h"
#include "common/events/static_event_broker.h"
#include "data/records/campaign/campaign_progress.h"
#include "data/records/race/mode_configs.h"
#include "data/records/race/race_level.h"
#include "engine/core/describe.h"
#include "race/blackboard/game_world.h"
#include "race/session/game_manager_blackboard.h"
#include "race/session/race_level_utilities.h"
#include "race/session/race_start_reports.h"
#include "race/session/session_slots.h"
#include "race/track/race_track.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(RaceManager, FIELD(_startRace), FIELD(_revPhase).Optional(), FIELD(_win).Optional(), FIELD(_clock),
         FIELD(_timer), FIELD(_startEngineDuration), FIELD(_currentRound), FIELD(_numberOfRounds),
         FIELD(_rocketHitCount), METHOD(FinishCutScene));

void RaceManager::Init() {
    _clock->SetValue(0);
    if (const auto track = RaceTrack::Instance()) _path = track->Path();
    _vehicles = GameWorldBlackboard::GetStoredVehicleList();
    // This member keeps the leaderboard alive, as the record below holds only a weak handle to it.
    // It therefore has to exist before the record is made.
    LeaderBoard = New<LeaderBoardController>(_vehicles);
    GameManagerBlackboard::SetLeaderBoard(LeaderBoard);
    Record = New<RaceRecord>(
        LeaderBoard,
        RaceRecord::Counters{
            .Timer = _timer, .Gates = _currentRound, .GatesToPass = _numberOfRounds, .RocketHits = _rocketHitCount});
    // In the tutorial `CountDown` does nothing, so the rev phase lasts until the `OnStartRace`
    // event arrives.
    _countDownStartRace = !SessionSlots::Current().IsTutorial();
    GameWorld::Data().SetValue(BlackboardKeys::CurrentLevelIndex, GameStatic::Stage().Level);
    CurrentState = State::Idle;
}

void RaceManager::StartRevPhase() {
    _revTimer = static_cast<float>(_startEngineDuration->Value());
    CurrentState = State::Rev;
    Player::Ins()->Car->StartRev();
    if (_revPhase) _revPhase->Raise();
}

void RaceManager::FinishCutScene() {
    // Online, the `OnStartRevPhase` event starts the phase instead.
    if (GameStatic::Network() == GameMode::PvE) StartRevPhase();
}

void RaceManager::StartRace() {
    _startRace->Raise();
    CurrentState = State::Race;
    // The report carries the session id made by `RaceStartReports::LogAnalytics`, which must have
    // run by now.
    RaceStartReports::LogGo();
}

void RaceManager::Process(float dt) {
    // The frame that ends the countdown adds no race time; the clock first moves in the next one.
    if (CurrentState == State::Rev) {
        CountDown(dt);
    } else if (CurrentState == State::Race) {
        _clock->SetValue(TimeAfter(dt));
        CountLaps();
    }
    if (LeaderBoard) LeaderBoard->Update();
}

/// The cars of an online race go by the shared clock, and make up for the time in which the device has hung.
float RaceManager::TimeAfter(float dt) const {
    const auto car = GameStatic::Network() == GameMode::PvP ? Player::CurrentCar() : nullptr;
    // The larger value wins, so the clock does not run backwards here. At 10 s with a `dt` of
    // 0.02, a tracker at 12.5 gives 12.5, and one at 9.9 gives 10.02. A local race passes 0 and
    // simply adds `dt`.
    return std::max(Clock() + dt, car ? car->ActionTracker->CurentRaceTime() : 0);
}

void RaceManager::WhenCreated() {
    MonoSingleton::WhenCreated();
    ChannelCenter::AddListener(Channels::CompleteLoading, Bind(this, &RaceManager::Init));
    Broker().OnStartRace += Bind(this, &RaceManager::StartRace);
    Broker().OnStartRevPhase += Bind(this, &RaceManager::StartRevPhase);
    Broker().OnPlayerFinish += Bind(this, &RaceManager::AnnounceWin);
    // This sets the clock outright, so unlike `TimeAfter` it can also move it back.
    Broker().OnReconnectSuccess += Bind(this, &RaceManager::SetClockValue);
}

void RaceManager::WhenDestroyed() {
    MonoSingleton::WhenDestroyed();
    // The manager may be destroyed before `Init` has made a leaderboard.
    if (LeaderBoard) LeaderBoard->Dispose();
}

void RaceManager::AnnounceWin() {
    // A new player wins the tutorial by reaching the gate.
    const bool isWon = SessionSlots::Current().IsTutorial() || (Record && IsQualified(Player::CurrentCar()));
    if (_win && isWon) _win->Raise();
}

void RaceManager::CountDown(float dt) {
    if (!_countDownStartRace) return;

    _revTimer -= dt;
    if (_revTimer <= 0) StartRace();
}

void RaceManager::CountLaps() {
    if (!_path) return;

    for (const auto& car : _vehicles) {
        // On a path of 1000 m with `CurrentLap` at 1, a distance of 1000 gives 1.0 and changes
        // nothing, while 1001 gives 1.001 and calls `ChangeLap`. Each car gets at most one call
        // per frame.
        if (car->TraveledDistance() / _path->Length() > static_cast<float>(car->CurrentLap)) car->ChangeLap();
    }
}

}  // namespace race
