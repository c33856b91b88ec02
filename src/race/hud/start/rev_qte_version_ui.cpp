/*
 * Runs the start minigame in which the player taps a button as a shrinking ring reaches the right
 * size. EachFrame moves it through the steps None, SetUp, StartGame, InputAllowed and Done, timed
 * first by the shared countdown and then by the ring's scale. A tap or a missed window settles the
 * result, and both go through Conclude, which stops the ring, colours the button and unlocks the
 * pause button. QTEButtonEvents feeds the taps in and passes the same touches on to the driving
 * controls.
 */
#include "race/hud/start/rev_qte_version_ui.h"

#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/math/random.h"
#include "engine/tasks/wait.h"
#include "engine/text/strings.h"
#include "race/hud/controls/input_controller.h"
#include "race/hud/start/rev_ui.h"
#include "race/session/session_slots.h"
#include "race/vehicle/rev/rev.h"

namespace race {

DESCRIBE(QTESurroundElement, FIELD(element), FIELD(RotateSpeed), FIELD(RotateSpeedMultiplier), FIELD(ScaleUpTime),
         FIELD(ScaleUpDelay), FIELD(DefaultScale), FIELD(TargetScale));
DESCRIBE(RevQTEVersionUI, FIELD(QTE_Button), FIELD(ButtonSurroundElements), FIELD(SurroundParents),
         FIELD(buttonGroupCanvasGroup), FIELD(ButtonImages), FIELD(ImagesInvoled), FIELD(MainButtonFocusImage),
         FIELD(buttonText), FIELD(PauseButton), FIELD(revUI), FIELD(TrigerUIObject), FIELD(tapToStartText),
         FIELD(_countDownTimer), FIELD(StartGameAt), FIELD(QuickTimeLength), FIELD(SucceedScaleFactor),
         FIELD(AccurateOffset), FIELD(TargetScaleDown), FIELD(ChangeRotateSpeedWhenFocus), FIELD(NeutralColor),
         FIELD(FocusColor), FIELD(ButtonSucceedColor), FIELD(ButtonFailedColor), FIELD(ButtonTextColor_Perfect),
         FIELD(ButtonTextColor_Failed), FIELD(PerfectTextScaleTarget), FIELD(PerfectTextScaleDuration),
         FIELD(Button_TapText), FIELD(Button_WaitText), FIELD(Button_StartText), FIELD(Button_FailedText),
         FIELD(Button_SucceedText), FIELD(textBlinkrate), FIELD(_acceleratorPulse), FIELD(_perfectGlow),
         FIELD(resultAudioSource), FIELD(perfectAudioClip), FIELD(failedAudioClip), FIELD(shakeDuration),
         FIELD(shakeAmount));
DESCRIBE(QTEButtonEvents, FIELD(QTE_UI), FIELD(ControlUI));

void QTESurroundElement::Reset() {
    element->SetLocalScale(DefaultScale);
    SpeedChanged = false;
    // The flip works on the stored speed, so the pieces can turn in different directions, and each
    // reset starts from the direction of the last one.
    if (Random::Range(0, 2) == 0) RotateSpeed = -RotateSpeed;
}

void QTESurroundElement::StartScaleUp() const {
    Tweens::Scale(element, TargetScale, ScaleUpTime).After(ScaleUpDelay);
}

void QTESurroundElement::RotateAction() const {
    element->Rotate({0, 0, RotateSpeed * (SpeedChanged ? RotateSpeedMultiplier : 1) * Time::Delta()});
}

void RevQTEVersionUI::OnQTEButtonClick() {
    // The first verdict stands. The button takes taps from StartQTE until Conclude, so earlier and
    // later presses end here.
    if (Result != QTEResult::Neutral || !QTE_Button->IsInteractable()) return;
    const float scale = RingScale();
    // The ring shrinks, so a larger scale means an earlier tap: x is the allowance for early taps
    // and y for late ones. With a factor of 0.5 and offsets of 0.1 and 0.05, scales from 0.45 to
    // 0.6 succeed, 0.7 is too soon and 0.4 is too late.
    const bool isOnTime =
        SucceedScaleFactor - AccurateOffset.y <= scale && scale <= SucceedScaleFactor + AccurateOffset.x;
    isOnTime ? OnQTESucceed() : OnQTEFailed(scale > SucceedScaleFactor);
}

// Not at creation: in a race with the other minigame, nothing would unlock the pause button.
void RevQTEVersionUI::WhenEnabled() {
    if (SessionSlots::Current().IsTutorial()) return GetObject()->SetActive(false);
    _rev = FindPlayerRev();
    if (!_rev) return SetEnabled(false);

    ApplyColor(NeutralColor);
    buttonGroupCanvasGroup->SetAlpha(0);
    SetButtonText(Button_WaitText);
    SetActiveQTEButton(false);
    // Every way out has to unlock this again: Conclude does so after a verdict, and WhenDisabled
    // if the minigame is cut off before one.
    PauseButton->SetInteractable(false);
    for (auto& piece : ButtonSurroundElements) piece.Reset();

    _rev->StopControllingEffect = false;  // Or the rev would stop the smoke again in every frame.
    TrigerUIObject->SetActive(true);
    _blink = Tweens::Fade(tapToStartText, 0.15f, textBlinkrate)
                 .From(0.8f)
                 .With(Ease::InOutSine)
                 .Repeat(Tween::Forever, Loop::Yoyo);
}

void RevQTEVersionUI::WhenDisabled() {
    _shrink.Kill();
    // This tween repeats forever, so it has to be killed if the minigame ends before
    // PrepareMiniGameWithQTE does it.
    _blink.Kill();
    if (PauseButton) PauseButton->SetInteractable(true);
    // There is no rev here if WhenEnabled gave up early.
    if (_rev) _rev->PlayJetEffect(false);
}

void RevQTEVersionUI::EachFrame() {
    if (!countDownDone && _countDownTimer->Value() <= 0) {
        countDownDone = true;
        if (Result == QTEResult::Succeed) _rev->ApplyPerfectRevFOV();
    }
    // The steps outlast the countdown, for the ring is still shrinking at the start signal.
    if (CurrentStep == QTEMinigameStep::Done) return;
    // The effect is asked for in each frame from SetUp on, until Conclude turns it off.
    if (CurrentStep != QTEMinigameStep::None) _rev->PlayJetEffect(true);
    Advance();
    for (const auto& piece : ButtonSurroundElements) piece.RotateAction();
}

// Handles at most one change of step per call, so each step lasts at least until the next frame.
void RevQTEVersionUI::Advance() {
    constexpr float ReactionSeconds = 0.06f;
    const float timeLeft = _countDownTimer->Value();
    switch (CurrentStep) {
        case QTEMinigameStep::None:
            _acceleratorPulse.KeepPulsing();
            if (timeLeft <= StartGameAt) PrepareMiniGameWithQTE();
            break;
        case QTEMinigameStep::SetUp:
            // The sum takes the ring to shrink evenly from 1 to 0. With a length of 1 s and a
            // factor of 0.4, it needs 0.6 s to reach the right size. Starting with 0.54 s left
            // puts that moment 0.06 s after the countdown's end, which gives the player time to
            // react to the start.
            if (timeLeft <= QuickTimeLength * (1 - SucceedScaleFactor) - ReactionSeconds) StartQTE();
            break;
        case QTEMinigameStep::StartGame:
            // A ring that has stopped shrinking also moves on, so the minigame cannot get stuck in
            // this step.
            if (_shrink && RingScale() > SucceedScaleFactor + AccurateOffset.x) break;
            SetButtonText(Button_TapText);
            CurrentStep = QTEMinigameStep::InputAllowed;
            break;
        case QTEMinigameStep::InputAllowed:
            // This is the verdict for a player who never taps: once the ring is below the window,
            // or has stopped, it is too late.
            if (!_shrink || RingScale() < SucceedScaleFactor - AccurateOffset.y) OnQTEFailed(false);
            break;
        case QTEMinigameStep::Done: break;
    }
}

void RevQTEVersionUI::PrepareMiniGameWithQTE() {
    constexpr float FadeInSeconds = 0.15f;
    CurrentStep = QTEMinigameStep::SetUp;
    _blink.Kill();
    TrigerUIObject->SetActive(false);
    // The ring must start from full size, because the shrink begins at the current scale and the
    // start time in Advance counts on 1.
    SurroundParents->SetLocalScale(Vectors::One);
    MainButtonFocusImage->SetAlpha(0);
    Tweens::Fade(buttonGroupCanvasGroup, 1, FadeInSeconds);
    for (const auto& piece : ButtonSurroundElements) piece.StartScaleUp();
}

void RevQTEVersionUI::StartQTE() {
    CurrentStep = QTEMinigameStep::StartGame;
    ApplyColor(FocusColor);
    _shrink = Tweens::Scale(SurroundParents, TargetScaleDown, QuickTimeLength);
    Tweens::Fade(MainButtonFocusImage, 1, QuickTimeLength / 2);
    for (auto& piece : ButtonSurroundElements) piece.SpeedChanged = ChangeRotateSpeedWhenFocus;
    // The button opens before the window does, which is what makes a tap that is too soon
    // possible.
    SetActiveQTEButton(true);
    SetButtonText(Button_StartText);
}

void RevQTEVersionUI::OnQTESucceed() {
    Result = QTEResult::Succeed;
    _perfectGlow.Play();
    Tweens::Scale(buttonText->GetTransform(), PerfectTextScaleTarget, PerfectTextScaleDuration);
    Conclude(ButtonSucceedColor, Button_SucceedText, ButtonTextColor_Perfect, perfectAudioClip);
}

void RevQTEVersionUI::OnQTEFailed(bool tooSoon) {
    Result = tooSoon ? QTEResult::TooSoon : QTEResult::TooLate;
    StartRoutine(ShakeButton());
    Conclude(ButtonFailedColor, Button_FailedText, ButtonTextColor_Failed, failedAudioClip);
}

// The result is set before this is called, so it is already settled when HideRev runs.
void RevQTEVersionUI::Conclude(Color color, const TermKey& caption, Color captionColor, Weak<AudioClip> clip) {
    constexpr float FadeOutSeconds = 0.75f;
    CurrentStep = QTEMinigameStep::Done;
    _shrink.Kill();
    // The focus image may still be fading in from StartQTE, and that tween would go on changing
    // the alpha of the colour set next.
    Tweens::Kill(MainButtonFocusImage);
    MainButtonFocusImage->SetColor(color);
    ApplyColor(color);
    for (const auto& image : ButtonImages) image->SetColor(color);
    SetButtonText(caption);
    buttonText->SetColor(captionColor);
    SetActiveQTEButton(false);
    resultAudioSource->PlayOneShot(clip);
    Tweens::Fade(buttonGroupCanvasGroup, 0, FadeOutSeconds);

    _rev->PlayJetEffect(false);
    PauseButton->SetInteractable(true);
    revUI->HideRev();
}

Routine RevQTEVersionUI::ShakeButton() {
    const auto group = buttonGroupCanvasGroup->GetRectTransform();
    // The resting place is read once and each jitter is added to it, so the offsets do not add up
    // and the button cannot wander off.
    const Vector2 rest = group->AnchoredPosition();
    for (float left = shakeDuration; left > 0; left -= Time::Delta()) {
        // While time stands still the button does too. The frame time is then 0, so the rest of
        // the shake is kept for later.
        if (Time::Scale() > 0) group->SetAnchoredPosition(rest + RandomJitter(shakeAmount));
        co_await NextFrame();
    }
}

void RevQTEVersionUI::SetButtonText(const TermKey& caption) const {
    buttonText->SetText(Strings::ToUpper(caption.Text()));
}

void RevQTEVersionUI::SetActiveQTEButton(bool isActive) const {
    QTE_Button->SetInteractable(isActive);
    buttonGroupCanvasGroup->SetBlocksTouches(isActive);
}

void RevQTEVersionUI::ApplyColor(Color color) const {
    for (const auto& image : ImagesInvoled) image->SetColor(color);
}

// The tap is judged on the press, not on the release, since timing is what counts. The press is
// passed on whatever the verdict, and so are the drag and the release, so the controls get the
// whole gesture even though it began on this button.
void QTEButtonEvents::OnPointerDown(const PointerEvent& event) {
    QTE_UI->OnQTEButtonClick();
    ControlUI->OnPointerDown(event);
}

void QTEButtonEvents::OnDrag(const PointerEvent& event) {
    ControlUI->OnDrag(event);
}

void QTEButtonEvents::OnPointerUp(const PointerEvent& event) {
    ControlUI->OnPointerUp(event);
}

}  // namespace race
