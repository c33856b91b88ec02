/*
 * Shows the race clock and, in a time trial, watches it against the limit. The discrete updater
 * calls Process, which reads the shared clock variable, refreshes the text and hands the value on
 * to the limit check while the player's car is racing. Reaching the limit sets a latch that ends
 * the watch until the variables are initialized again.
 */
#include "race/hud/elements/clock_ui.h"

#include "common/loops/discrete_updater.h"
#include "common/time/time_system.h"
#include "engine/core/describe.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/race/game_static.h"

namespace race {

DESCRIBE(ClockUI, FIELD(_clockValue), FIELD(_timerValue), FIELD(_text), FIELD(config), FIELD(clockBumbAnimation),
         FIELD(clockBlinkAlert), FIELD(warningSound), FIELD(clockColorWhenRunnedOutOfTime));

void ClockUI::InitializeNecessaryVariables() {
    _isTimeTrial = GameStatic::Mode() == ModePlay::TimeTrial;
    runnedOutOfTime = false;
    clockBlinkAlert.ApplyOriginalColor();
    warningSound->Stop();
}

void ClockUI::SetClockText(float value) {
    const int second = Math::FloorToInt(value);
    // Formats the text only when the whole second changes. The initial -1 lets the very first
    // reading, even 0, through.
    if (std::exchange(_shownSecond, second) != second)
        _text->SetText(GameModeUIElementSharedProperties::GetClockMSFormat(value));
}

void ClockUI::Process(float) {
    const float clock = _clockValue->Value();
    SetClockText(clock);
    if (!_isTimeTrial || runnedOutOfTime) return;

    const auto car = Player::CurrentCar();
    car && car->CurrentState == RacerState::Race ? WatchLimit(clock) : warningSound->Stop();
}

void ClockUI::WhenEnabled() {
    DiscreteUpdater::AddOdd(this);
}

void ClockUI::WhenDisabled() {
    DiscreteUpdater::RemoveOdd(this);
}

void ClockUI::WatchLimit(float clock) {
    const float limit = _timerValue->Value();
    if (clock >= limit) {
        // Latched so that the bump runs once and not on each later update.
        runnedOutOfTime = true;
        clockBumbAnimation.originalColor_Text = clockColorWhenRunnedOutOfTime;  // Where its flash comes to rest.
        clockBumbAnimation.ExecuteElementScaleBump();
        _text->SetColor(clockColorWhenRunnedOutOfTime);
        warningSound->Stop();
    } else if (clock >= std::trunc(limit) - static_cast<float>(config->TimeTriggerAlert)) {
        if (!warningSound->IsPlaying() && !TimeSystem::IsPause()) warningSound->Play();
        clockBlinkAlert.BlinkAction();
    } else {
        warningSound->Stop();
    }
}

}  // namespace race
