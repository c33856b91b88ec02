/*
 * Supplies three driving modes that compete by score. Plain racing bids a constant 1 during the
 * race, so a higher bid takes over from it, and revving bids the utmost while the car is in its
 * rev state. Racing and reckless driving adjust the sideways target and then call the brain's
 * `Race`; revving does not call it.
 */
#include "race/bots/brain/driving_actions.h"

#include "engine/core/frame_time.h"
#include "engine/math/random.h"
#include "race/bots/brain/utility_car_ai.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/rev/rev.h"

namespace race {

using namespace UtilityAICarSharedAttributes;

float RaceAction::CalculateScore() {
    return Car().CurrentState == RacerState::Race ? 1 : 0;
}

void RaceAction::Enter() {
    _brain->RefreshOffset();
}

void RaceAction::Tick() {
    constexpr float ComfortableOffset = 5.5f;
    float& offset = _brain->TargetOffset;
    // `offset` refers to the brain's own target, which moves towards the middle by one unit a
    // second: from 7.5 it takes two seconds to reach 5.5.
    if (std::abs(offset) > ComfortableOffset) offset -= Math::Sign(offset) * Time::Delta();
    _brain->Race();
}

float RevAction::CalculateScore() {
    return Car().CurrentState == RacerState::Rev ? UTMOST_URGENT_PRIORITY : 0;
}

void RevAction::Enter() {
    // The wheel effects are looked up once and kept for later entries. A car that has none is
    // searched again each time.
    if (_wheelEffects.empty()) _wheelEffects = Car().FindAllInChildren<IRevEffect>();
    RestartTimer();
}

void RevAction::Tick() {
    _timer -= Time::Delta();
    if (_timer < 0) RestartTimer();
}

void RevAction::SwitchEffectStatus() {
    _effectStatus = !_effectStatus;
    for (const auto& effect : _wheelEffects) effect->SetRevving(_effectStatus);
}

void RevAction::RestartTimer() {
    _timer = Random::Range(0.2f, 1.0f);
}

void RecklessDrivingAction::Tick() {
    GlideTo(currentRecklessLaneOffset, currentChangeLaneSpeed);
    _recklessDrivingTimer += Time::Delta();
    if (_recklessDrivingTimer >= currentLaneChangeInterval) SetupNewRecklessDrivingTurn();
    _brain->Race();
}

// States not named here, `BREAKTHROUGH` among them, bid nothing.
float RecklessDrivingAction::PriorityDecider() const {
    if (!_brain->IsCOBBehaviour()) return 0;

    switch (_brain->BehaviourConfig->CurrentBehaviourState) {
        case RaceBehaviourState::CHAOS: return HIGH_PRIORITY;
        case RaceBehaviourState::ORDER:
            return _brain->GroupStatus == BotGroupStatus::Grouped ? MID_PRIORITY : LOW_PRIORITY;
        default: return 0;
    }
}

// Speed and interval are drawn together with the offset and hold for the whole turn. `Enter` calls
// this too, so a swerve begins at once.
void RecklessDrivingAction::SetupNewRecklessDrivingTurn() {
    _recklessDrivingTimer = 0;
    currentRecklessLaneOffset = NewLaneOffsetForRecklessDriving();
    currentChangeLaneSpeed = RandomIn(_brain->LaneChangingSpeed);
    currentLaneChangeInterval = RandomIn(_brain->LaneChangeInterval);
}

float RecklessDrivingAction::NewLaneOffsetForRecklessDriving() const {
    constexpr float TurnBackBeyond = 10;
    constexpr float Limit = 9;
    float swerve = RandomIn(_brain->LaneOffsetChangeRange);
    if (Random::Value() <= 0.5f) swerve = -swerve;
    // Turns a swerve round when it would leave the road: from 7, a swerve of 4 would reach 11, so
    // it goes to 3 instead. One of 2.5 reaches 9.5, which is kept and then clamped to 9.
    if (std::abs(_brain->TargetOffset + swerve) > TurnBackBeyond) swerve = -swerve;
    return Math::Clamp(_brain->TargetOffset + swerve, -Limit, Limit);
}

}  // namespace race
