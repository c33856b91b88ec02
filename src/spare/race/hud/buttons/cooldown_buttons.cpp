/*
 * Runs two cooldown displays on linear tweens. One locks a button from the tap until its tween
 * completes, and the other shows an image that drains and then disappears.
 */
#include "spare/race/hud/buttons/cooldown_buttons.h"

#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"

namespace race {

DESCRIBE(CooldownButton, FIELD(_button), FIELD(_cooldownImage).Optional(), FIELD(_cooldownDuration));
DESCRIBE(CoolDownVisualController, FIELD(coolDownImage), METHOD(RunCoolDownVisual));

void CooldownButton::StartCooldown() {
    _button->SetInteractable(false);
    // With the default duration, half the fill is left after 0.25. The tween also runs without an
    // image, since its end unlocks the button.
    Tweens::Value(1.0f, 0.0f, _cooldownDuration, Bind(this, &CooldownButton::ShowShareLeft))
        .With(Ease::Linear)
        .OnComplete(Bind(this, [this] { _button->SetInteractable(true); }));
}

void CooldownButton::ShowShareLeft(float share) {
    if (_cooldownImage) _cooldownImage->SetFillAmount(share);
}

void CoolDownVisualController::RunCoolDownVisual(float time) {
    SetRunning(true);
    // An earlier run left going would hide the image in the middle of the new one.
    _emptying.Kill();
    _emptying = Tweens::Fill(coolDownImage, 0, time).From(1.0f).With(Ease::Linear).OnComplete(Bind(this, [this] {
        SetRunning(false);
    }));
}

void CoolDownVisualController::SetRunning(bool isRunning) {
    coolDownImage->SetEnabled(isRunning);
    SetEnabled(isRunning);
}

}  // namespace race
