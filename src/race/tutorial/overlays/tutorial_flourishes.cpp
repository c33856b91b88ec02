#include "race/tutorial/overlays/tutorial_flourishes.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"

namespace race {

DESCRIBE(CheckMark, FIELD(_checkMarkImg), FIELD(_checkMarkShowDuration), FIELD(_existenceCheckMarkDuration),
         FIELD(_checkMarkShowEase), METHOD(Show));
DESCRIBE(EndGameTutorial, FIELD(_triumph), FIELD(_congratulationText), FIELD(_youWinText), FIELD(_easeIn),
         FIELD(_easeOut), FIELD(_durationIn), FIELD(_durationExist), FIELD(_durationOut), FIELD(_canvasGroup),
         METHOD(Show), METHOD(Hide));

void CheckMark::Show() {
    _sequence.Kill();
    Pepare();
    _sequence =
        Tweens::Sequence(this)
            .Append(Tweens::Fade(_checkMarkImg, 1, _checkMarkShowDuration))
            .Append(Tweens::Scale(_checkMarkImg->GetTransform(), 1, _checkMarkShowDuration).With(_checkMarkShowEase))
            .Wait(_existenceCheckMarkDuration)
            .Append(Tweens::Fade(_checkMarkImg, 0, _checkMarkShowDuration))
            .Unscaled();
}

void CheckMark::WhenStarted() {
    if (!_sequence) Pepare();
}

void CheckMark::Pepare() const {
    _checkMarkImg->GetTransform()->SetLocalScale(Vectors::Zero);
    _checkMarkImg->SetAlpha(0);
}

void EndGameTutorial::Show() {
    _canvasGroup->SetAlpha(1);
    _triumph->SetActive(true);
    Fly(_congratulationText, 1);
    Fly(_youWinText, -1);
}

void EndGameTutorial::Fly(Weak<Text> line, float side) {
    constexpr float Drift = 3;
    const auto rect = RectTransform::Of(line);
    const float rest = rect->AnchoredPosition().x;
    rect->SetAnchoredX(0);
    line->SetAlpha(0);
    Tweens::Sequence(this)
        .Append(Tweens::Slide(rect, Along::X, rest, _durationIn).With(_easeIn))
        .Join(Tweens::Fade(line, 1, _durationIn).With(_easeIn))
        .Append(Tweens::Slide(rect, Along::X, rest + side * Drift, _durationExist))
        .Append(Tweens::Slide(rect, Along::X, side * RectTransform::Of(this)->Width(), _durationOut).With(_easeOut))
        .Join(Tweens::Fade(line, 0, _durationOut).With(_easeOut));
}

}  // namespace race
