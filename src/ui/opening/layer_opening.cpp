/*
 * Replays a popup's opening every time its layer is shown, by adding PlayAnim to the OnShowLayer
 * of the LayerBase found among its parents.
 */
#include "ui/opening/layer_opening.h"

#include <utility>

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "ui/layers/layer_base.h"

namespace ui {

DESCRIBE(AnimShowUIPopup, FIELD(panelRect).Optional(), FIELD(dimCanvasGroup).Optional(), FIELD(duration),
         FIELD(easeType), METHOD(PlayAnim));

// Without such a layer the action is dropped, and nothing reports it.
void WhenLayerShows(const Component& member, Action<> action) {
    if (const auto layer = member.FindInParents<LayerBase>()) layer->OnShowLayer += std::move(action);
}

void AnimShowUIPopup::PlayAnim() {
    _mainSequence.Kill();
    // Popups also open while the race is paused.
    _mainSequence = Tweens::Sequence(this).Unscaled();
    // From(0) matters on a replay, when the panel is already at full scale.
    if (panelRect) _mainSequence.Join(Tweens::Scale(panelRect, 1, duration).From(0).With(easeType));
    if (dimCanvasGroup) _mainSequence.Join(Tweens::Fade(dimCanvasGroup, 1, duration).From(0).With(easeType));
}

void AnimShowUIPopup::WhenCreated() {
    WhenLayerShows(*this, Bind(this, &AnimShowUIPopup::PlayAnim));
}

}  // namespace ui
