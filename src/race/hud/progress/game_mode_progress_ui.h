/*
 * Declares the clock display for timed modes and its two variants. The base owns the clock, its
 * alert and the frame update, and calls Setup when the component starts. A variant fills in its
 * own texts there, and hooks into race events between WhenEnabled and WhenDisabled. The clock
 * stands still until OnStartRace reaches the base.
 */
#pragma once

#include "common/variables/variable_object.h"
#include "engine/audio/audio_source.h"
#include "engine/gui/text/text.h"
#include "engine/scene/component.h"
#include "race/basics/listening.h"
#include "race/hud/elements/element_animations.h"
#include "race/hud/elements/mode_visuals.h"
#include "race/layer.h"

namespace race {

/// The display of a mode that runs against a timer: a clock with hundredths, which warns in its last seconds.
class GameModeProgressUI : public Component {
public:
    DESCRIBED(GameModeProgressUI);

    // These read the shared variables afresh on each call, so nothing here has to be told of a
    // change; content must assign those that a mode reads.
    float Timer() const { return _timer->Value(); }
    int CurrentRound() const { return _currentRound->Value(); }
    int NumberOfRounds() const { return _numberOfRounds->Value(); }
    int CarAliveLeft() const { return _carAliveLeft->Value(); }

    virtual void Setup() = 0;
    // Run by the base's EachFrame; an override that still wants the alert has to call this
    // version.
    virtual void SetTimer();
    /// From here on the clock runs.
    virtual void OnStartRace();
    void ClockBumpOnStart() { clockBumbAnimation_OnStartRace.ExecuteElementScaleBump(); }

protected:
    Weak<Text> timerField;
    Weak<AudioSource> warningSound;
    GameModeUIElementSharedProperties::ElementBumpSize clockBumbAnimation;
    GameModeUIElementSharedProperties::ElementBlinkingColor clockBlinkAlert;
    // A fallback in seconds; both modes overwrite it from their configuration when enabled.
    int alertTime = 5;

private:
    void WhenStarted() override { Setup(); }
    void EachFrame() override;

    Weak<FloatVariable> _timer;
    Weak<IntegerVariable> _currentRound;
    Weak<IntegerVariable> _numberOfRounds;
    Weak<IntegerVariable> _carAliveLeft;
    GameModeUIElementSharedProperties::ElementBumpSize clockBumbAnimation_OnStartRace;

    // Gates the frame update and the alert, so a short timer makes no sound before the start.
    bool _isRunning = false;
};

/// The round's clock, its number, and how many cars are left.
class EliminationProgressUI : public GameModeProgressUI {
public:
    DESCRIBED(EliminationProgressUI);

    void Setup() override;
    void SetTimer() override;
    void OnStartRace() override;
    void SetRoundNumbers();
    void OnChangeRound();

private:
    void WhenEnabled() override;
    void WhenDisabled() override { Listen(false); }
    void Listen(bool isListening);

    Weak<ElimilationModeVisualConfigure> config;
    Weak<Text> numberOfRoundsField;
    Weak<Text> carAliveField;

    // Set when the round count passes the last round, so that the final clock is written once.
    bool raceEnded = false;
};

class LapUI;

/// The checkpoint mode's clock, its gates, and the time that was gained last.
class TimeAttackProgressUI : public GameModeProgressUI {
public:
    DESCRIBED(TimeAttackProgressUI);

    void Setup() override;
    void SetCheckpointNumbers();
    // True shows the bonus of the gate just passed, false that of a collected item.
    void SetBonusTimeField(bool fromGate);
    void ClockBump();

private:
    void WhenEnabled() override;
    void WhenDisabled() override { Listen(false); }
    void Listen(bool isListening);
    void OnPlayerPassesTimeGate();
    void OnPlayerGetTimeBonusItem();

    Weak<TimeAttackModeVisualConfigure> config;
    Weak<LapUI> _lapUI;
    Weak<Text> checkpointLeftField;
    // Empty until the first gain, then keeps showing the latest one.
    Weak<Text> timeBonusField;
    GameModeUIElementSharedProperties::ElementBumpSize addedClockBumbAnimation;
};

}  // namespace race
