#include "ui/opening/layer_opening.h"

#include <utility>

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "ui/layers/layer_base.h"

namespace ui {

DESCRIBE(AnimShowUIPopup, FIELD(panelRect).Optional(), FIELD(dimCanvasGroup).Optional(), FIELD(duration),
         FIELD(easeType), METHOD(PlayAnim));

namespace {

constexpr float SlowestSecondTap = 0.4f;

}  // namespace

void WhenLayerShows(const Component& member, Action<> action) {
    if (const auto layer = member.FindInParents<LayerBase>()) layer->OnShowLayer += std::move(action);
}

void IgnoreSecondTap(Weak<Button> closer) {
    closer->SetInteractable(false);
    Tweens::Delay(SlowestSecondTap, Bind(closer, [closer] { closer->SetInteractable(true); }));
}

void AnimShowUIPopup::PlayAnim() {
    _mainSequence.Kill();
    // Popups also open while the race is paused.
    _mainSequence = Tweens::Sequence(this).Unscaled();
    if (panelRect) _mainSequence.Join(Tweens::Scale(panelRect, 1, duration).From(0).With(easeType));
    if (!dimCanvasGroup) return;
    _mainSequence.Join(Tweens::Fade(dimCanvasGroup, 1, duration).From(0).With(easeType));
    // The second tap of a double tap would close what the first has opened. It can come after the animation.
    _mainSequence.Wait(SlowestSecondTap - duration);
    dimCanvasGroup->SetInteractable(false);
    _mainSequence.OnComplete(Bind(this, [this] { dimCanvasGroup->SetInteractable(true); }));
}

void AnimShowUIPopup::WhenCreated() {
    WhenLayerShows(*this, Bind(this, &AnimShowUIPopup::PlayAnim));
}

}  // namespace ui
