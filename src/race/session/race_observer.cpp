/*
 * Publishes the player's standing in shared variables: the place each frame, the time and distance
 * only when `RecordPlayerResult` is called. Both paths write `_playerRank`, so the last one to run
 * decides its value.
 */
#include "race/session/race_observer.h"

#include "engine/core/describe.h"
#include "race/session/race_manager.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

DESCRIBE(RaceObserver, FIELD(_raceManager), FIELD(_clock), FIELD(_playerRank), FIELD(_playerRaceTime),
         FIELD(_playerRaceDistance), METHOD(RecordPlayerResult));

void RaceObserver::RecordPlayerResult() {
    _playerRank->SetValue(_raceManager->LeaderBoard->IndexOf(_playerCar));
    _playerRaceTime->SetValue(_clock->Value());
    _playerRaceDistance->SetValue(_playerCar->TraveledDistance());
}

void RaceObserver::EachFrame() {
    // Frames may pass before `RaceManager::Init` creates the leaderboard.
    if (_raceManager && _raceManager->LeaderBoard) _playerRank->SetValue(_raceManager->LeaderBoard->RankOf(_playerCar));
}

}  // namespace race
