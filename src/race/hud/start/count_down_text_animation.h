#pragma once

#include <vector>

#include "common/variables/variable_object.h"
#include "engine/animation/tween.h"
#include "engine/audio/audio_clip.h"
#include "engine/gui/text/text.h"
#include "race/layer.h"

namespace race {

/// The big numbers of a countdown, and the word that follows them.
class CountDownTextAnimation : public Component {
public:
    DESCRIBED(CountDownTextAnimation);

    /// For the start: a step a second of game time. Its last word depends on how full the player's tank is.
    void StartCountDown() { Begin(_countDownNumber->Value(), false, {}); }
    void StartCountDownTest() { Begin(ResumeCount, false, {}); }
    /// For the end of a pause: on real time, and only while the game stays paused. Activates the object.
    void StartResumeCountDown(Action<> onCompleted);
    /// Ends the countdown, and deactivates the object.
    void ResetCount();

private:
    static constexpr int ResumeCount = 3;

    void WhenCreated() override;
    void Begin(int count, bool ignoreTimeScale, Action<> onCompleted);
    Routine UpdateTime(int count, bool ignoreTimeScale, Action<> onCompleted);
    /// A `count` of 0 is the word.
    void AnimateStep(int count, float seconds, bool ignoreTimeScale);
    void PlayAudio(int count) const;
    void SetShine(float share);
    void HideTexts();
    void ShareTimeLeft(float seconds) const;

    Weak<Text> _text;
    Weak<Text> _outlineText;  ///< An echo that grows and fades.
    Ease scaleDownType = Ease::OutQuad;
    std::vector<Weak<AudioClip>> audioClips;  ///< For the numbers, then for the word.
    Weak<IntegerVariable> _countDownNumber;
    Weak<FloatVariable> _countDownTrueTimer;  ///< Optional. It reaches 0 as the word appears.
    // Shares of a step.
    float _transitTextureDuration = 0.3f;
    float _fadeDuration = 0.4f;
    float _scaleDuration = 0.4f;
    float _scaleOutlineDuration = 0.35f;
    float _endScaleValue = 0.7f;
    float _endScaleOutline = 2;
    float _ignoreTimeScaleSimulation = 0.7f;  ///< Real seconds of a step after a pause.

    CornerColors _restGradient;
    Tween _step;
};

}  // namespace race
