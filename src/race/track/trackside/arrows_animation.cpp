/*
 * Drives two looping animations of the arrow groups: a nudge of both groups and a fade that runs
 * through a list of arrows. Init collects the lists that callers can hand to StartFadeArrow, so it
 * has to come first.
 */
#include "race/track/trackside/arrows_animation.h"

#include <ranges>

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/render/renderer.h"

namespace race {
namespace {

constexpr Vector2 ArrowNudge{0.05f, 0};
constexpr float ArrowFadeStart = 0.8f;

}  // namespace

DESCRIBE(ArrowsAnimation, FIELD(_leftArrows), FIELD(_rightArrows), FIELD(_leftArrowFade), FIELD(_rightArrowFade),
         FIELD(moveDuration), FIELD(arrows), METHOD(StartMoveArrow), METHOD(ResetArrowFade));

void ArrowsAnimation::Init() {
    // The groups must be at rest here, since a place read in mid-nudge would become the new rest.
    StoreRestPositions();
    _leftArrowFade = _leftArrows->FindAllInChildren<CanvasGroup>(Inactive::Include);
    _rightArrowFade = _rightArrows->FindAllInChildren<CanvasGroup>(Inactive::Include);
}

void ArrowsAnimation::StoreRestPositions() {
    _leftArrowsPos = _leftArrows->AnchoredPosition();
    _rightArrowsPos = _rightArrows->AnchoredPosition();
}

void ArrowsAnimation::StartMoveArrow() {
    // The earlier loop has to go first, or two tweens would move the same groups.
    _nudging.Kill();
    _nudging = Tweens::Sequence(this)
                   .Append(Tweens::Slide(_leftArrows, _leftArrowsPos + ArrowNudge, moveDuration).From(_leftArrowsPos))
                   .Join(Tweens::Slide(_rightArrows, _rightArrowsPos - ArrowNudge, moveDuration).From(_rightArrowsPos))
                   .Repeat(Tween::Forever);
}

void ArrowsAnimation::StartFadeArrow(const Fades& fades, float duration) {
    // An empty cycle would have nothing to wait for before starting itself again.
    if (fades.empty()) return;

    const Tween cycle = Tweens::Sequence(this);
    for (const auto& fade : fades | std::views::reverse) {
        cycle.Append(Tweens::Value(ArrowFadeStart, 0.0f, duration, Bind(fade, &CanvasGroup::SetAlpha)));
    }
    // Each round builds a new sequence once the last has ended: three arrows at 0.5 seconds make a
    // round of 1.5. The list is captured by copy because the caller's may be gone by then.
    cycle.OnComplete(Bind(this, [this, fades, duration] {
        ResetArrowFade();
        StartFadeArrow(fades, duration);
    }));
}

void ArrowsAnimation::ResetArrowFade() {
    // Both sides are restored, whichever list has just run through.
    for (const auto& fade : _leftArrowFade) fade->SetAlpha(1);
    for (const auto& fade : _rightArrowFade) fade->SetAlpha(1);
}

void ArrowsAnimation::ChangeMoveType(Color color) {
    for (const auto& arrow : arrows) arrow->Overrides().SetColor(Properties::Tint, color);
}

}  // namespace race
