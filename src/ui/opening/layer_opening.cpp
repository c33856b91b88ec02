#include "ui/opening/layer_opening.h"

#include <utility>

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/platform/input.h"
#include "engine/tasks/wait.h"
#include "ui/layers/layer_base.h"

namespace ui {

DESCRIBE(AnimShowUIPopup, FIELD(_panelRect).Optional(), FIELD(_dimCanvasGroup).Optional(), FIELD(_duration),
         FIELD(_easeType), METHOD(PlayAnim));
DESCRIBE(AnimUISimulatorController, FIELD(_animUISimulator), FIELD(_scaleRect), FIELD(_dimCanvasGroup), FIELD(IsUpdate),
         FIELD(OnPrepare), FIELD(OnAnimStart), FIELD(OnAnimEnd), METHOD(PlayAnimation));
DESCRIBE(AnimationOpenUiScrollFixer, FIELD(_scrollRect).Optional(), FIELD(_animUISimulatorController),
         FIELD(_enableScroll), FIELD(_alwayScrollTopWhenRunAnimation), FIELD(_isScrolllHorizontal),
         METHOD(TemporarilyBlockScroll));

namespace {

void WhenLayerShows(const Component& member, Action<> action) {
    if (const auto layer = member.FindInParents<LayerBase>()) layer->OnShowLayer += std::move(action);
}

}  // namespace

void AnimShowUIPopup::PlayAnim() {
    _mainSequence.Kill();
    // Popups also open while the race is paused.
    _mainSequence = Tweens::Sequence(this).Unscaled();
    if (_panelRect) _mainSequence.Join(Tweens::Scale(_panelRect, 1, _duration).From(0).With(_easeType));
    if (_dimCanvasGroup) _mainSequence.Join(Tweens::Fade(_dimCanvasGroup, 1, _duration).From(0).With(_easeType));
}

void AnimShowUIPopup::WhenCreated() {
    WhenLayerShows(*this, Bind(this, &AnimShowUIPopup::PlayAnim));
}

void AnimUISimulatorController::WhenCreated() {
    WhenLayerShows(*this, Bind(this, &AnimUISimulatorController::PlayAnimation));
}

void AnimUISimulatorController::WhenEnabled() {
    OnPrepare.Raise();
    _scaleRect->SetLocalScale({});
    _dimCanvasGroup->SetAlpha(0);
    _animUISimulator->OnDoneAnim += Bind(this, &AnimUISimulatorController::OnAnimStop);
}

void AnimUISimulatorController::WhenDisabled() {
    if (_animUISimulator) _animUISimulator->OnDoneAnim -= Bind(this, &AnimUISimulatorController::OnAnimStop);
}

void AnimUISimulatorController::EachFrame() {
    if (!std::exchange(IsUpdate, false)) return;
    OnAnimStart.Raise();
    PlayAnimation();
}

Task<> AnimationOpenUiScrollFixer::TemporarilyBlockScroll() {
    if (!_scrollRect) co_return;

    if (_enableScroll) _scrollRect->SetEnabled(true);
    _isTochedAfterOpen = false;
    const OpeningMotion motion = _animUISimulatorController->Preset()->Motion;
    ScrollTop();
    BlockScroll();
    co_await WaitSeconds(motion.DurationAlpha + motion.DurationScaleUP + motion.DurationScaleDOWN, DestructionToken());
    co_await WaitUntil(Bind(this, [this] { return _isTochedAfterOpen; }));
    UnBlockScroll();
}

void AnimationOpenUiScrollFixer::BlockScroll() {
    // A second opening must not remember the lock as the view's own setting.
    if (!std::exchange(_isBlocking, true)) _horizontalState = _scrollRect->Scrolls(AxisX);
    _scrollRect->SetScrolls(AxisX, false);
    _scrollRect->SetScrolls(AxisY, false);
}

void AnimationOpenUiScrollFixer::UnBlockScroll() {
    _isBlocking = false;
    _scrollRect->SetScrolls(AxisX, _horizontalState);
    _scrollRect->SetScrolls(AxisY, true);
}

void AnimationOpenUiScrollFixer::ScrollTop() {
    _isScrolllHorizontal ? _scrollRect->Content()->SetAnchoredX(0) : _scrollRect->Content()->SetAnchoredY(0);
}

void AnimationOpenUiScrollFixer::WhenCreated() {
    if (!_scrollRect) _scrollRect = FindInChildren<ScrollView>(Inactive::Include);
    WhenLayerShows(*this, Bind(this, &AnimationOpenUiScrollFixer::TemporarilyBlockScroll));
}

void AnimationOpenUiScrollFixer::EachFrame() {
    if (Input::IsPointerHeld()) _isTochedAfterOpen = true;
    if (_isBlocking && _alwayScrollTopWhenRunAnimation) ScrollTop();
}

}  // namespace ui
