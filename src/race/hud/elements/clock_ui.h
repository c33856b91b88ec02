#pragma once

#include "common/loops/game_loop.h"
#include "common/variables/variable_object.h"
#include "engine/audio/audio_source.h"
#include "race/hud/elements/element_animations.h"
#include "race/hud/elements/mode_visuals.h"
#include "race/layer.h"

namespace race {

/// The race clock. In a time trial it warns as the limit nears, and turns red once that is reached.
class ClockUI : public Component, public INode {
public:
    DESCRIBED(ClockUI);

    enum class ClockType { Clock, Timer };

    void InitializeNecessaryVariables();
    void SetClockText(float value);
    void Process(float dt) override;

    ClockType clockType = ClockType::Clock;  ///< Only a label.

private:
    void WhenCreated() override { InitializeNecessaryVariables(); }
    void WhenEnabled() override;
    void WhenDisabled() override;
    void WatchLimit(float clock);

    Weak<FloatVariable> _clockValue;
    Weak<FloatVariable> _timerValue;  ///< The limit.
    Weak<Text> _text;
    Weak<TimeTrialModeVisualConfigure> config;
    GameModeUIElementSharedProperties::ElementBumpSize clockBumbAnimation;
    GameModeUIElementSharedProperties::ElementBlinkingColor clockBlinkAlert;
    Weak<AudioSource> warningSound;
    Color clockColorWhenRunnedOutOfTime = Colors::Red;

    bool _isTimeTrial = false;
    bool runnedOutOfTime = false;
    int _shownSecond = -1;
};

}  // namespace race
