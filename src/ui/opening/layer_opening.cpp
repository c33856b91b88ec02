#include "ui/opening/layer_opening.h"

#include <utility>

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "ui/layers/layer_base.h"

namespace ui {

DESCRIBE(AnimShowUIPopup, FIELD(panelRect).Optional(), FIELD(dimCanvasGroup).Optional(), FIELD(duration),
         FIELD(easeType), METHOD(PlayAnim));

namespace {

constexpr float SlowestSecondTap = 0.5f;  ///< From finger up to finger up.

}  // namespace

void WhenLayerShows(const Component& member, Action<> action) {
    if (const auto layer = member.FindInParents<LayerBase>()) layer->OnShowLayer += std::move(action);
}

void IgnoreSecondTap(Weak<Button> closer) {
    closer->SetInteractable(false);
    Tweens::Delay(SlowestSecondTap, Bind(closer, [closer] { closer->SetInteractable(true); })).Unscaled();
}

void AnimShowUIPopup::PlayAnim() {
    _mainSequence.Kill();
    // Popups also open while the race is paused.
    _mainSequence = Tweens::Sequence(this).Unscaled();
    if (panelRect) _mainSequence.Join(Tweens::Scale(panelRect, 1, duration).From(0).With(easeType));
    if (dimCanvasGroup) _mainSequence.Join(Tweens::Fade(dimCanvasGroup, 1, duration).From(0).With(easeType));
    LockDim();
}

void AnimShowUIPopup::LockDim() {
    if (!dimCanvasGroup) return;
    _dimLock.Kill();
    dimCanvasGroup->SetInteractable(false);
    _dimLock =
        Tweens::Delay(SlowestSecondTap, Bind(this, [this] { dimCanvasGroup->SetInteractable(true); })).Unscaled();
}

void AnimShowUIPopup::WhenCreated() {
    WhenLayerShows(*this, Bind(this, &AnimShowUIPopup::PlayAnim));
}

}  // namespace ui
