/*
 * Two components react to the same layer being shown. The first collapses the panel and clears the
 * dim when it is enabled, hands both to the shared preset to be animated, and passes the preset's
 * end event on. The second turns scrolling off for the length of that motion, and then until a
 * touch has been seen. They meet only in Preset(), from which the second reads the durations.
 */
#include "spare/ui/opening/opening_simulator_controller.h"

#include <utility>

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/platform/input.h"
#include "engine/tasks/wait.h"
#include "ui/opening/layer_opening.h"

namespace ui {

DESCRIBE(AnimUISimulatorController, FIELD(animUISimulator), FIELD(scaleRect), FIELD(dimCanvasGroup), FIELD(IsUpdate),
         FIELD(OnPrepare), FIELD(onAnimStart), FIELD(onAnimEnd), METHOD(PlayAnimation));
DESCRIBE(AnimationOpenUiScrollFixer, FIELD(_scrollRect).Optional(), FIELD(_animUISimulatorController),
         FIELD(_enableScroll), FIELD(_alwayScrollTopWhenRunAnimation), FIELD(_isScrolllHorizontal),
         METHOD(TemporarilyBlockScroll));

void AnimUISimulatorController::WhenCreated() {
    WhenLayerShows(*this, Bind(this, &AnimUISimulatorController::PlayAnimation));
}

void AnimUISimulatorController::WhenEnabled() {
    OnPrepare.Raise();
    scaleRect->SetLocalScale({});
    dimCanvasGroup->SetAlpha(0);
    animUISimulator->onDoneAnim += Bind(this, &AnimUISimulatorController::OnAnimStop);
}

void AnimUISimulatorController::WhenDisabled() {
    // The preset is held weakly, so it may be gone before this component is disabled.
    if (animUISimulator) animUISimulator->onDoneAnim -= Bind(this, &AnimUISimulatorController::OnAnimStop);
}

void AnimUISimulatorController::EachFrame() {
    // The request is cleared before anything is raised, so one request gives one run, and a
    // handler of onAnimStart can ask for another in the next frame.
    if (!std::exchange(IsUpdate, false)) return;
    onAnimStart.Raise();
    PlayAnimation();
}

Task<> AnimationOpenUiScrollFixer::TemporarilyBlockScroll() {
    if (!_scrollRect) co_return;

    if (_enableScroll) _scrollRect->SetEnabled(true);
    // Touches from before this opening must not count. One made during the motion does, and then
    // the second wait below ends at once.
    _isTochedAfterOpen = false;
    const OpeningMotion motion = _animUISimulatorController->Preset()->Motion;
    ScrollTop();
    BlockScroll();
    // The phases are added up: 0.1, 0.2 and 0.1 seconds make a wait of 0.4. The token ends the
    // wait together with the component.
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
