#pragma once

#include <string>

#include "common/variables/variable_object.h"
#include "engine/animation/tween.h"
#include "engine/gui/text/text.h"
#include "engine/scene/component.h"
#include "race/hud/elements/clock_ui.h"
#include "race/hud/elements/mode_visuals.h"
#include "race/layer.h"

namespace race {

class BaseCarController;
class LeaderBoardController;

/// The lap counter, or that of the checkpoints.
class LapUI : public Component {
public:
    DESCRIBED(LapUI);

    void SetUpText(int numberOfLaps);
    /// Pops the counter, which takes the number when it has settled.
    void TextAnim(int currentlap);

private:
    Weak<Text> _lapNameText;
    Weak<Text> _currentLapText;
    Weak<Text> _totalLapText;
    Ease _easeType = Ease::OutBack;
};

/// The display of a standard race and a time trial: place, progress, laps, clock and target time.
class LapProgressUI : public Component {
public:
    DESCRIBED(LapProgressUI);

    void SetClockType(ClockUI::ClockType clockType) { clockUI->clockType = clockType; }
    void Init();
    void UpdateRankIndex();
    void UpdatePathPercent();
    void UpdateLapText(int lapData);
    /// Reports the progress after the first second, and then every fifth. Call it each frame.
    void FirebaseLogFrequentlyProgress();

private:
    void WhenStarted() override;
    void EachFrame() override;

    Weak<LapUI> _lapUI;
    Weak<Text> _rankText;
    Weak<Text> _cardinalNumberText;  ///< Optional.
    Weak<Text> _percentText;
    Weak<ClockUI> clockUI;
    Weak<SceneObject> requestTimeObj;
    Weak<Text> timeRequestClockField;
    Weak<TimeTrialModeVisualConfigure> TimeTrialConfig;
    Weak<FloatVariable> _timer;  ///< The target time.
    Weak<FloatVariable> _clockValue;

    Weak<BaseCarController> _car;
    Weak<LeaderBoardController> _leaderBoard;
    int currentRank = -1;
    int currentPercent = 0;
    int currentlap = 0;
    std::string playID;
    int lastTimeLog = 0;  ///< 0 until the first report.
};

/// The rocket mode's clock, and its hits out of those that win.
class RocketModeUI : public Component {
public:
    DESCRIBED(RocketModeUI);

    /// Shows the display in the rocket mode, and hides it in any other.
    void OnStartRace();
    void OnRocketHit(int targetCount);
    void UpdateTimer(float seconds);

private:
    void WhenEnabled() override;
    void EachFrame() override;
    void WhenDisabled() override;
    void ShowHits(int count);

    Weak<FloatVariable> _raceTimer;
    Weak<Text> _rocketHitTxt;
    Weak<Text> _timerTxt;
    Color _colorOfEnough = Colors::Green;  ///< Of the hits, once they win the race.

    int _hitsToWin = 0;
    Tween _warning;
};

}  // namespace race
