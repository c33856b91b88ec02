/*
 * Keeps the race clock and the counters of the elimination and checkpoint modes up to date. The
 * base class redraws the clock each frame once the race has started, and adds a warning sound and
 * blinking when time is short. The modes supply the sound and the threshold from their
 * configuration when enabled, and subscribe to race events that refresh the counters. Timer and
 * rounds are read from shared variables, so these must be current before an event arrives.
 */
#include "race/hud/progress/game_mode_progress_ui.h"

#include <algorithm>
#include <utility>

#include "common/events/channels.h"
#include "common/time/time_system.h"
#include "engine/content/terms.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "race/hud/progress/lap_progress_ui.h"
#include "race/session/race_level_utilities.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"

namespace race {

DESCRIBE(GameModeProgressUI, FIELD(_timer), FIELD(_currentRound), FIELD(_numberOfRounds), FIELD(_carAliveLeft),
         FIELD(timerField), FIELD(warningSound), FIELD(clockBumbAnimation), FIELD(clockBumbAnimation_OnStartRace),
         FIELD(clockBlinkAlert));
DESCRIBE(EliminationProgressUI, FIELD(config), FIELD(numberOfRoundsField), FIELD(carAliveField));
DESCRIBE(TimeAttackProgressUI, FIELD(config), FIELD(_lapUI), FIELD(checkpointLeftField), FIELD(timeBonusField),
         FIELD(addedClockBumbAnimation));

void GameModeProgressUI::SetTimer() {
    timerField->SetText(GameModeUIElementSharedProperties::GetClockFormatText(std::max(Timer(), 0.0f)));

    const auto car = Player::CurrentCar();
    // With a threshold of 5 the alert covers 5.0 s and below. It also needs the car to be racing,
    // so a finished car silences it.
    const bool isUrgent =
        _isRunning && Timer() <= static_cast<float>(alertTime) && car && car->CurrentState == RacerState::Race;
    if (!isUrgent) return warningSound->Stop();

    // Called each frame, so the sound is started only when it is not playing already, and not
    // during a pause.
    if (!warningSound->IsPlaying() && !TimeSystem::IsPause()) warningSound->Play();
    clockBlinkAlert.BlinkAction();
}

void GameModeProgressUI::OnStartRace() {
    ClockBumpOnStart();
    _isRunning = true;
}

void GameModeProgressUI::EachFrame() {
    // The call is virtual, which lets the elimination mode take over the clock after its last
    // round.
    if (_isRunning) SetTimer();
}

void EliminationProgressUI::Setup() {
    SetTimer();
    SetRoundNumbers();
}

void EliminationProgressUI::SetTimer() {
    if (CurrentRound() <= NumberOfRounds()) return GameModeProgressUI::SetTimer();
    // With three rounds, the count of 4 lands here. The first call writes the final display, and
    // later frames leave it untouched.
    if (std::exchange(raceEnded, true)) return;

    SetRoundNumbers();
    timerField->SetText("00:00:00");
    clockBlinkAlert.ApplyOriginalColor();
    warningSound->Stop();
}

void EliminationProgressUI::OnStartRace() {
    GameModeProgressUI::OnStartRace();
    // Setup already ran when the component started; running it again picks up the values that hold
    // at the start of the race.
    Setup();
}

void EliminationProgressUI::SetRoundNumbers() {
    // The mode ends by counting past its last round.
    numberOfRoundsField->SetText(
        Format(Terms::Get("Race/Round"), std::min(CurrentRound(), NumberOfRounds()), NumberOfRounds()));
    carAliveField->SetText(Format("{0} {1}", config->CarRemainText.Text(), CarAliveLeft()));
}

void EliminationProgressUI::OnChangeRound() {
    // The old round may have ended in the alert, with the clock in its blinking colour.
    clockBlinkAlert.ApplyOriginalColor();
    clockBumbAnimation.ExecuteElementScaleBump();
    SetRoundNumbers();
}

void EliminationProgressUI::WhenEnabled() {
    warningSound->SetClip(config->WarningSoundEffect);
    alertTime = config->TimeTriggerAlert;
    Listen(true);
}

void EliminationProgressUI::Listen(bool isListening) {
    // One list serves both subscribing and unsubscribing, so an event added here is covered in
    // both directions.
    const Listening listen(this, isListening);
    listen(Channels::StartRace, &EliminationProgressUI::OnStartRace);
    listen(Channels::OnChangeRound, &EliminationProgressUI::OnChangeRound);
}

void TimeAttackProgressUI::Setup() {
    SetCheckpointNumbers();
    timeBonusField->SetText("");
    // The lap count is without effect in checkpoint mode, where LapUI shows no total.
    _lapUI->SetUpText(1);
}

void TimeAttackProgressUI::SetCheckpointNumbers() {
    checkpointLeftField->SetText(Format(Terms::Get("Race/Gate"), CurrentRound(), NumberOfRounds()));
}

void TimeAttackProgressUI::SetBonusTimeField(bool fromGate) {
    const int seconds =
        fromGate ? RaceLevelUtilities::GetGateBonusTime(CurrentRound() - 1) : RaceLevelUtilities::GetTimeBonusTime();
    timeBonusField->SetText(Format("  +{0}s", seconds));
}

void TimeAttackProgressUI::ClockBump() {
    // The added time may have ended the alert. If it has not, the next SetTimer blinks again.
    clockBlinkAlert.ApplyOriginalColor();
    clockBumbAnimation.ExecuteElementScaleBump();
    addedClockBumbAnimation.ExecuteElementScaleBump();
}

void TimeAttackProgressUI::WhenEnabled() {
    warningSound->SetClip(config->WarningSoundEffect);
    alertTime = config->TimeTriggerAlert;
    Listen(true);
}

void TimeAttackProgressUI::Listen(bool isListening) {
    const Listening listen(this, isListening);
    listen(Channels::StartRace, &TimeAttackProgressUI::OnStartRace);
    listen(Channels::OnPlayerPassesTimeGate, &TimeAttackProgressUI::OnPlayerPassesTimeGate);
    listen(Channels::OnPlayerCollectBonusTimeItem, &TimeAttackProgressUI::OnPlayerGetTimeBonusItem);
}

// The round has to be counted up before this event, since the gate text, the bonus and the lap
// animation all read it.
void TimeAttackProgressUI::OnPlayerPassesTimeGate() {
    ClockBump();
    SetCheckpointNumbers();
    SetBonusTimeField(true);
    _lapUI->TextAnim(CurrentRound());
}

// An item passes no gate, so the gate and lap texts stay as they are.
void TimeAttackProgressUI::OnPlayerGetTimeBonusItem() {
    ClockBump();
    SetBonusTimeField(false);
}

}  // namespace race
