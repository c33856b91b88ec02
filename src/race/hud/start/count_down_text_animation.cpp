/*
 * Runs a countdown as a routine that shows each number, then a word, for one step each. Begin
 * replaces a running countdown, UpdateTime keeps the clock and shares it, and AnimateStep plays
 * sound and tweens for the current step. The race start runs on game time, while the return from a
 * pause runs on real time with steps of its own length. Both use the same texts and the same tween
 * handle, so one countdown can run at a time.
 */
#include "race/hud/start/count_down_text_animation.h"

#include "common/time/time_system.h"
#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/tasks/wait.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/sound/sound_manager.h"

namespace race {

DESCRIBE(CountDownTextAnimation, FIELD(_text), FIELD(_outlineText), FIELD(scaleDownType), FIELD(audioClips),
         FIELD(_countDownNumber), FIELD(_countDownTrueTimer).Optional(), FIELD(_transitTextureDuration),
         FIELD(_fadeDuration), FIELD(_scaleDuration), FIELD(_scaleOutlineDuration), FIELD(_endScaleValue),
         FIELD(_endScaleOutline), FIELD(_ignoreTimeScaleSimulation), METHOD(StartCountDown),
         METHOD(StartCountDownTest));

namespace {

// The limits are exclusive: a tank of 30 gives the first message, 45 and 60 give the second, and
// 61 the third. After a pause, or without a car, the tank counts as empty.
std::string StartMessage(bool isResuming) {
    constexpr float GoodTank = 30;
    constexpr float GreatTank = 60;
    const auto car = Player::CurrentCar();
    const float nitro = isResuming || !car ? 0 : car->NitroTankAmount();
    return Terms::Get(nitro > GreatTank  ? "ui_ingame_rev_start_3"
                      : nitro > GoodTank ? "ui_ingame_rev_start_2"
                                         : "ui_ingame_rev_start_1");
}

}  // namespace

void CountDownTextAnimation::StartResumeCountDown(Action<> onCompleted) {
    // ResetCount leaves the object inactive, so it is activated before the routine starts.
    GetObject()->SetActive(true);
    Begin(ResumeCount, true, std::move(onCompleted));
}

void CountDownTextAnimation::ResetCount() {
    HideTexts();
    GetObject()->SetActive(false);
}

void CountDownTextAnimation::WhenCreated() {
    // Taken before SetShine first changes the gradient, since every later shine blends back to
    // these colours.
    _restGradient = _text->GetGradient();
    HideTexts();
    ShareTimeLeft(static_cast<float>(_countDownNumber->Value()));
}

// The callback of a countdown that gets replaced here is not called, as its routine is stopped
// before it ends.
void CountDownTextAnimation::Begin(int count, bool ignoreTimeScale, Action<> onCompleted) {
    StopRoutines();
    StartRoutine(UpdateTime(count, ignoreTimeScale, std::move(onCompleted)));
}

// One clock for all the steps, so that no rounding to frames adds up and the word comes with the start signal.
Routine CountDownTextAnimation::UpdateTime(int count, bool ignoreTimeScale, Action<> onCompleted) {
    const float stepSeconds = ignoreTimeScale ? _ignoreTimeScaleSimulation : 1;
    float stepsLeft = static_cast<float>(count);
    for (int shown = count; shown >= 0; --shown) {
        AnimateStep(shown, stepSeconds, ignoreTimeScale);
        // From a count of 3, the number 3 stands until 2 steps are left, 2 until 1 and 1 until 0.
        // The word then stands from 0 to -1, so the callback comes a full step after the shared
        // time passes 0.
        while (stepsLeft > static_cast<float>(shown - 1)) {
            co_await NextFrame();
            // The start countdown is held while the game is paused, and the one after a pause is
            // held while it is not. A held countdown hides its texts and keeps its remaining
            // steps.
            const bool isHeld = TimeSystem::IsPause() != ignoreTimeScale;
            // The countdown that leads back into the race stands in the same place.
            for (const auto& text : {_text, _outlineText}) text->SetEnabled(!isHeld);
            if (isHeld) continue;
            // Dividing turns seconds into steps: with steps of 0.7 s, a frame of 0.07 s takes off
            // 0.1.
            stepsLeft -= (ignoreTimeScale ? Time::UnscaledDelta() : Time::Delta()) / stepSeconds;
            ShareTimeLeft(stepsLeft);
        }
    }
    HideTexts();
    onCompleted();
}

void CountDownTextAnimation::AnimateStep(int count, float seconds, bool ignoreTimeScale) {
    // The last step's tweens must stop first, or they would go on writing over the values reset
    // below.
    _step.Kill();
    for (const auto& text : {_text, _outlineText}) {
        text->SetText(count > 0 ? std::to_string(count) : StartMessage(ignoreTimeScale));
        text->SetEnabled(true);
        text->SetAlpha(0);
        text->GetTransform()->SetLocalScale(Vectors::One);
    }
    PlayAudio(count);

    const float landed = _scaleDuration * seconds;
    const float fade = _fadeDuration * seconds;
    const auto echo = _outlineText->GetTransform();
    // The echo starts at the size where the main text lands, so it seems to grow out of it. With
    // the default shares and a step of 1 s, it grows from 0.4 s to 0.75 s and fades from 0.4 s to
    // 0.8 s.
    echo->SetLocalScale(Vectors::One * _endScaleValue);
    _step =
        Tweens::Sequence(this)
            .Insert(0, Tweens::Fade(_text, 1, fade))
            .Insert(0, Tweens::Value(1.0f, 0.0f, _transitTextureDuration * seconds,
                                     Bind(this, &CountDownTextAnimation::SetShine)))
            .Insert(0, Tweens::Scale(_text->GetTransform(), _endScaleValue, landed).With(scaleDownType))
            .Insert(landed, Tweens::Scale(echo, _endScaleOutline, _scaleOutlineDuration * seconds).With(Ease::Linear))
            .Insert(landed, Tweens::Value(1.0f, 0.0f, fade, Bind(_outlineText, &Text::SetAlpha)))
            .Unscaled(ignoreTimeScale);
    // The word has no next step to replace it, so it fades out by itself, from 0.8 s to 1 s with
    // the defaults. A number stays until the next step resets the alpha.
    if (count == 0) _step.Insert(seconds - fade / 2, Tweens::Fade(_text, 0, fade / 2));
}

void CountDownTextAnimation::PlayAudio(int count) const {
    const std::size_t index = count > 0 ? 0 : 1;
    const auto sounds = SoundManager::Instance();
    // A clip list that is too short leaves the step silent.
    if (sounds && index < audioClips.size()) sounds->PlayOneShot(audioClips[index], 1);
}

void CountDownTextAnimation::SetShine(float share) {
    _text->SetGradient(CornerColors::Vertical(Lerp(_restGradient.TopLeft, Colors::White, share),
                                              Lerp(_restGradient.BottomLeft, Colors::White, share)));
}

void CountDownTextAnimation::HideTexts() {
    _step.Kill();
    _text->SetEnabled(false);
    _outlineText->SetEnabled(false);
}

// The value counts steps, which equal seconds only where a step lasts one second.
void CountDownTextAnimation::ShareTimeLeft(float seconds) const {
    if (_countDownTrueTimer) _countDownTrueTimer->SetValue(seconds);
}

}  // namespace race
