/*
 * Lets several items hop in turn. Each item has the shared asset build a paused sequence for its
 * rectangle, then passes that tween to the controller through the callbacks that InitTween sets.
 * The controller resumes one tween at a time; its completion rewinds it and starts the next, and
 * after the last a rest leads into a new round.
 */
#include "ui/motion/animation_queue.h"

#include <algorithm>

#include "common/time/delays.h"
#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"

namespace ui {

DESCRIBE(AnimationQueueS0);
DESCRIBE(UndulatingAnimaionSO, FIELD(_moveDistance), FIELD(_duration));
DESCRIBE(AnimaionQueueItem, FIELD(_animationQueueS0), FIELD(playOnEnable), METHOD(TriggerAnimaion));
DESCRIBE(AnimationQueueController, FIELD(_animaionQueueItems), FIELD(_durationRes), METHOD(InitTween));

void AnimationQueueS0::Init(Weak<RectTransform> rectTransform) {
    // The asset keeps entries by weak key, so those whose rectangle is gone are dropped here.
    std::erase_if(Sequences, [](const auto& entry) { return !entry.first; });
    Tween& sequence = Sequences[rectTransform];
    sequence.Kill();
    sequence = Tweens::Sequence(rectTransform).Reusable();
    SetTween(rectTransform, sequence);
    sequence.Rewind();
}

void UndulatingAnimaionSO::SetTween(Weak<RectTransform> rectTransform, Tween sequence) {
    // The targets are absolute: from a rest of 100 and a distance of 10, y goes to 110 and back to
    // 100.
    const float rest = rectTransform->AnchoredPosition().y;
    sequence.Append(Tweens::Slide(rectTransform, Along::Y, rest + _moveDistance, _duration))
        .Append(Tweens::Slide(rectTransform, Along::Y, rest, _duration));
}

void AnimaionQueueItem::WhenCreated() {
    const auto rect = RectTransform::Of(this);
    _animationQueueS0->Init(rect);
    _sequence = _animationQueueS0->Sequences.at(rect);
}

void AnimaionQueueItem::WhenEnabled() {
    if (playOnEnable) TriggerAnimaion(true);
}

void AnimationQueueController::InitTween() {
    for (const auto& item : _animaionQueueItems) {
        item->onAddTweenToQueue = Bind(this, &AnimationQueueController::AddTweenToQueue);
        item->onRemoveTweenToQueue = Bind(this, &AnimationQueueController::RemoveTweenToQueue);
    }
}

void AnimationQueueController::AddTweenToQueue(Tween tween) {
    // An empty tween, or one already queued, would otherwise get an extra turn.
    if (!tween || std::ranges::count(_tweens, tween) > 0) return;

    tween.OnComplete(Bind(this, [this, tween] {
        tween.Rewind();
        // One that left the queue in mid-play must not set off a second round beside a new one.
        if (tween == _current) PlayNextTween();
    }));
    _tweens.push_back(tween);
    if (_tweens.size() > 1 || tween.IsPlaying()) return;

    // A rest still pending from an earlier round would start a second one beside this.
    _rest.Stop();
    _currentTweenIndex = -1;
    PlayNextTween();
}

void AnimationQueueController::PlayNextTween() {
    if (_tweens.empty()) return;

    if (++_currentTweenIndex < std::ssize(_tweens)) {
        _current = _tweens[_currentTweenIndex].Resume();
        return;
    }
    _currentTweenIndex = -1;
    _rest = Helper::Delay(this, _durationRes, [this] { PlayNextTween(); });
}

}  // namespace ui
