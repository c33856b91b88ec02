// How `TutorialController` slows the game for its prompts, and pauses it for a player who has let go.

#include "common/events/static_event_broker.h"
#include "common/time/delays.h"
#include "common/time/time_system.h"
#include "engine/core/frame_time.h"
#include "engine/tasks/wait.h"
#include "race/tutorial/tutorial_controller.h"
#include "race/vehicle/base_car_controller.h"
#include "services/sound/sound_manager.h"

namespace race {
namespace {

// Negative, so that a car with nobody at the wheel brakes instead of rolling on.
constexpr float BrakeThrottle = -0.75f;
constexpr float ReminderSpeedShare = 0.7f;

void SetRaceSoundSpeed(float speed) {
    if (const auto sound = SoundManager::Instance()) sound->SetSpeedAudioGroup(SoundMixerGroup::SoundFxInGame, speed);
}

}  // namespace

// The slowing runs as a separate routine, so a quick reaction can cut it short at any stage. The
// extra seconds are counted at full speed, before the caller hides its prompt.
Routine TutorialController::SlowUntil(Shared<Cue> reaction, SlowMotion motion, float secondsAfter) {
    _slowing = StartRoutine(SlowToStandstill(motion));
    co_await Until(reaction);
    ResumeFullSpeed();
    co_await Helper::UnscaleDelayCall(secondsAfter, [] {}, true);
}

Routine TutorialController::SlowToStandstill(SlowMotion motion) {
    co_await SmoothChangeTimeScale(motion.Ratio, motion.Transition);
    // Patience includes the first transition: 5 seconds with a transition of 0.4 leave 4.6 to
    // wait.
    co_await Helper::UnscaleDelayCall(motion.Patience - motion.Transition, [] {}, true);
    co_await SmoothChangeTimeScale(0, motion.StopTransition);
}

Routine TutorialController::SmoothChangeTimeScale(float timeScale, float timeTransition) {
    const float start = TimeScaler->Value;
    for (float elapsed = 0; elapsed < timeTransition;) {
        // A pause freezes the progress, so the prompt continues from where it was.
        if (!TimeSystem::IsPause()) elapsed += Time::UnscaledDelta();
        TimeScaler->Value = Math::Lerp(start, timeScale, Math::Clamp01(elapsed / timeTransition));
        SetRaceSoundSpeed(TimeSystem::TimeScale());
        co_await NextFrame();
    }
    SetRaceSoundSpeed(TimeSystem::TimeScale());
}

void TutorialController::ResumeFullSpeed() {
    // Stopped first, or the routine would overwrite the 1 in a later frame.
    _slowing.Stop();
    TimeScaler->Value = 1;
    SetRaceSoundSpeed(1);
}

void TutorialController::BreakPause() {
    // A factor of its own, so a prompt's scale survives the pause: 0.2 times 0 is 0, and removing
    // the factor gives 0.2 back.
    TimeSystem::AddUniqueModify(PauseScaler);
    SetRaceSoundSpeed(0);
}

void TutorialController::BreakResume() {
    TimeSystem::RemoveModify(PauseScaler);
    SetRaceSoundSpeed(1);
}

void TutorialController::SetOnOffAutoBreak(bool autoBreak) {
    if (!_isAutoBreak) return;

    _autoAccel->SetValue(autoBreak ? BrakeThrottle : 1);
    // Must be set before the handler is called below, which does nothing while the brake is off.
    _isAutoBreakOn = autoBreak;
    if (autoBreak) {
        // A swipe often ends before the brake comes on. Without the reminder the car would stop unexplained.
        if (!_isPlayerDriving) DrivingControlChangedHandler(false);
        return;
    }
    _reminder.Stop();
    TimeSystem::RemoveModify(PauseScaler);
    Broker().OnShowRemidDrive.Raise(false);
}

void TutorialController::DrivingControlChangedHandler(bool isDriving) {
    // Recorded even while the brake is off, because the bots and a later switch-on read it.
    _isPlayerDriving = isDriving;
    if (!_isAutoBreakOn) return;

    // Each change drops the pending reminder, so at most one runs.
    _reminder.Stop();
    if (isDriving) {
        BreakResume();
        Broker().OnShowRemidDrive.Raise(false);
    } else {
        _reminder = StartRoutine(IERemidDrive());
    }
}

Routine TutorialController::IERemidDrive() {
    while (_playerCar->ForwardSpeed() > _playerCar->BaseMaxSpeed() * ReminderSpeedShare) co_await NextFrame();
    // Comes only once the car has slowed to 70 percent of its base top speed, for example to 35
    // from 50, so a brief release does not stop the game.
    BreakPause();
    Broker().OnShowRemidDrive.Raise(true);
}

}  // namespace race
