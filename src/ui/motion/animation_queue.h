#pragma once

#include <unordered_map>
#include <vector>

#include "engine/animation/tween.h"
#include "engine/core/asset.h"
#include "engine/gui/rect_transform.h"
#include "ui/layer.h"

namespace ui {

/// A short motion that several items play in turn.
class AnimationQueueS0 : public Asset {
public:
    DESCRIBED(AnimationQueueS0);

    /// Builds the rectangle's sequence, paused at its start.
    void Init(Weak<RectTransform> rectTransform);

    std::unordered_map<Weak<RectTransform>, Tween> Sequences;

private:
    virtual void SetTween(Weak<RectTransform> rectTransform, Tween sequence) = 0;
};

/// A hop.
class UndulatingAnimaionSO : public AnimationQueueS0 {
public:
    DESCRIBED(UndulatingAnimaionSO);

private:
    void SetTween(Weak<RectTransform> rectTransform, Tween sequence) override;

    float _moveDistance = 10;
    float _duration = 0.2f;  ///< Each way.
};

/// Takes turns with others. Its rectangle must not be one that a layout places.
class AnimaionQueueItem : public Component {
public:
    DESCRIBED(AnimaionQueueItem);

    /// Joins or leaves the queue.
    void TriggerAnimaion(bool isTrigger) { (isTrigger ? onAddTweenToQueue : onRemoveTweenToQueue)(_sequence); }

    Action<Tween> onAddTweenToQueue;
    Action<Tween> onRemoveTweenToQueue;

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override { TriggerAnimaion(false); }

    Weak<AnimationQueueS0> _animationQueueS0;
    bool playOnEnable = false;

    Tween _sequence;
};

/// Plays the queued tweens one at a time, rests, and begins again.
class AnimationQueueController : public Component {
public:
    DESCRIBED(AnimationQueueController);

    /// Connects the items to this queue.
    void InitTween();
    void AddTweenToQueue(Tween tween);
    void RemoveTweenToQueue(Tween tween) { std::erase(_tweens, tween); }

private:
    void PlayNextTween();

    std::vector<Weak<AnimaionQueueItem>> _animaionQueueItems;
    float _durationRes = 0.4f;

    std::vector<Tween> _tweens;
    int _currentTweenIndex = -1;
    Tween _current;
    RoutineHandle _rest;
};

}  // namespace ui
