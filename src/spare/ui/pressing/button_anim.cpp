/*
 * A click locks the button and starts a scale tween, whose end raises the event that unlocks it.
 */
#include "spare/ui/pressing/button_anim.h"

#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/scene/transform.h"

namespace ui {

DESCRIBE(ButtonAnim, FIELD(_button), FIELD(_duration), FIELD(_ease), FIELD(OnCompleteAnimButton));

namespace {

constexpr float BounceScale = 0.9f;

}  // namespace

void ButtonAnim::OnClickBtn() {
    _button->SetInteractable(false);
    // Each way takes half the duration: 0.15 seconds to 0.9 and 0.15 back by default. The event
    // hangs on the kill, so a tween that is cut short unlocks the button too.
    Tweens::Scale(GetTransform(), BounceScale, _duration / 2)
        .With(_ease)
        .Repeat(2, Loop::Yoyo)
        .OnKill(Bind(this, [this] { OnCompleteAnimButton.Raise(); }));
}

void ButtonAnim::WhenCreated() {
    _button->OnClick += Bind(this, &ButtonAnim::OnClickBtn);
    OnCompleteAnimButton += Bind(this, &ButtonAnim::OnClickDone);
}

}  // namespace ui
