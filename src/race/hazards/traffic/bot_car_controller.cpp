/*
 * Drives a car along the hazard path by adding to a travelled distance and placing the car from
 * it. WhenEnabled hands LapWatch the callbacks that show the car, hide it and add it to the game
 * loop. Even in the loop it stands still until the player's OnRevEnd has fired and its first lap
 * is reached, and a hit stops it for good.
 */
#include "race/hazards/traffic/bot_car_controller.h"

#include "engine/core/describe.h"
#include "race/audio/skill_and_item_audio_manager.h"
#include "race/hazards/placement.h"
#include "race/track/race_coordinate.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(BotCarController, FIELD(_traveledDistance), FIELD(_speed), FIELD(_offset), FIELD(_height),
         FIELD(_moveDirection), FIELD(_lapActive), FIELD(_lapDisable), FIELD(_useLifetime), FIELD(_lifetime),
         FIELD(_audioClip).Optional());

void BotCarController::Process(float dt) {
    if (_isInteracted || !_isRevEnd || _laps->MaxLapActive() < _lapActive) return;
    // The timer runs only past the checks above, so waiting for the start or for the lap uses up
    // none of the lifetime.
    if (_useLifetime && (_timer += dt) > _lifetime) HideObstacle();

    *_traveledDistance += (_moveDirection == 0 ? _speed : -_speed) * dt;
    PlaceBeside(*GetTransform(), HazardPath().GetDirectionalPointAtDistance(*_traveledDistance), _offset, _height,
                _moveDirection != 0);
    SoundWhereHeard();
}

void BotCarController::Interact(Weak<BaseCarController>) {
    // The exchange returns the old value, so a second hit neither replays the impact nor starts
    // another hide delay.
    if (std::exchange(_isInteracted, true)) return;

    ShowImpact();
    HideAfterTime();
    if (IsSounding()) _audioSource->Stop();
}

void BotCarController::WhenCreated() {
    // Laps count from 1, and the car may not be disabled before it is active: 0 and 2 become 1 and
    // 2, while 3 and 2 become 3 and 3.
    _lapActive = std::max(_lapActive, 1);
    _lapDisable = std::max(_lapDisable, _lapActive);
    SetupModelCar(false);
    // A given distance keeps the given offset too; otherwise both are read from where the object
    // stands.
    if (_traveledDistance) return;

    const RaceCoordinate place(GetTransform()->Position(), HazardPath());
    _traveledDistance = place.Distance;
    _offset = place.Offset;
}

void BotCarController::WhenEnabled() {
    _laps->Start(this, {.Nearest = 10,
                        .Furthest = 35,
                        .LastLap = [this] { return _lapDisable; },
                        .Hazard = [this] { return GetTransform(); },
                        .OnPassed = [this] { HideObstacle(); },
                        .OnLap = Bind(this, &BotCarController::SetLapActive),
                        .OnCarsReady = Bind(this, &BotCarController::JoinRace)});
}

void BotCarController::WhenDisabled() {
    _laps->Stop();
    StopRoutines();
    // Undoes the subscription that JoinRace made.
    if (const auto player = Player::CurrentCar()) player->OnRevEnd -= Bind(this, &BotCarController::StartMove);
    GameLoop::Remove(this);
}

void BotCarController::JoinRace() {
    if (const auto player = Player::CurrentCar()) player->OnRevEnd += Bind(this, &BotCarController::StartMove);
    GameLoop::Add(this);
}

bool BotCarController::IsSounding() const {
    // Out of earshot the source goes back to the pool by itself, and may be playing for another by now.
    return _audioSource && _audioSource->GetObject()->IsWithin(GetObject());
}

void BotCarController::SoundWhereHeard() {
    const auto sounds = SkillAndItemAudioManager::Instance();
    if (!sounds || !_audioClip || IsSounding() || !sounds->IsWithinEarshot(GetTransform()->Position())) return;

    _audioSource = sounds->GetAudioSource(GetTransform());
    sounds->PlayLoopSound3DVer2(_audioSource, _audioClip);
}

void BotCarController::SetLapActive(int lap) {
    // Laps before its own leave the car hidden.
    if (lap < _lapActive) return;

    SetupModelCar(true);
    ReleaseBody();
}

}  // namespace race
