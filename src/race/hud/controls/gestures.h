#pragma once

#include <memory>

#include "engine/core/handler.h"
#include "engine/math/vector.h"
#include "race/hud/controls/response_curves.h"
#include "race/layer.h"

namespace race {

// What a finger's movement means. Positions and ranges are shares of the screen.

/// Reports a steering value, from -1 (left) to 1.
class IControl {
public:
    virtual ~IControl() = default;

    /// Makes the finger's present place the neutral one.
    virtual void Refresh() = 0;
    /// From 0 to 1.
    virtual void ChangeSensitive(float sensitive) = 0;
    /// The touch carries `lastInput` on, so that the steering does not jump.
    virtual void OnPointerDown(Vector2 pointerPosition, float lastInput) = 0;
    virtual void OnDrag(Vector2 pointerPosition) = 0;
};

/// The drag turns the wheel, through a curve.
class SteerControl final : public IControl {
public:
    SteerControl(float maxRange, std::unique_ptr<ICurve> curve, Action<float> response)
        : _range(maxRange), _curve(std::move(curve)), _response(std::move(response)) {}

    void Refresh() override { _startPointer = _currentPointer; }
    /// Only a `LatePowerCurve` follows it.
    void ChangeSensitive(float sensitive) override;
    void OnPointerDown(Vector2 pointerPosition, float lastInput) override;
    void OnDrag(Vector2 pointerPosition) override;

private:
    float OffsetToSteer(float offset) const;
    float SteerToOffset(float steer) const;

    float _range;  ///< The drag that turns the wheel fully.
    std::unique_ptr<ICurve> _curve;
    Action<float> _response;
    float _startPointer = 0;
    float _currentPointer = 0;
};

/// The drag picks a place across the road. A higher sensitivity asks for a longer drag.
class LaneControl final : public IControl {
public:
    LaneControl(float minRange, float maxRange, Action<float> response)
        : _minRange(minRange), _maxRange(maxRange), _range((minRange + maxRange) / 2), _response(std::move(response)) {}

    void Refresh() override {}
    void ChangeSensitive(float sensitive) override;
    void OnPointerDown(Vector2 pointerPosition, float lastInput) override;
    void OnDrag(Vector2 pointerPosition) override;

private:
    float _minRange;
    float _maxRange;
    float _range;
    Action<float> _response;
    float _center = 0;
};

/// Reports from 0 to 1 as the finger moves down by `range`, after a first `ignoreRange`.
class BrakeControl {
public:
    BrakeControl(float ignoreRange, float range, Action<float> response = {})
        : _ignoreRange(ignoreRange), _range(range), _response(std::move(response)) {}

    void Refresh() { _startPointer = _currentPointer; }
    void OnPointerDown(Vector2 pointerPosition) { _startPointer = _currentPointer = pointerPosition.y; }
    void OnDrag(Vector2 pointerPosition);
    void OnPointerUp() { _response(0); }

private:
    float _ignoreRange;
    float _range;
    Action<float> _response;
    float _startPointer = 0;
    float _currentPointer = 0;
};

/// Reports a tap that ends less than `maxDelay` after another. A tap is shorter than `tapThreshold`; both are real
/// seconds.
class DoubleTapControl {
public:
    DoubleTapControl(float tapThreshold, float maxDelay, Action<> response)
        : _tapThreshold(tapThreshold), _maxDelay(maxDelay), _doubleTapEvent(std::move(response)) {}

    void OnPointerDown();
    void OnPointerUp();
    void SetBlock(bool isBlocked) { _isBlockControl = isBlocked; }

private:
    float _tapThreshold;
    float _maxDelay;
    Action<> _doubleTapEvent;
    double _startPressTime = 0;
    double _lastTapTime = 0;
    bool _isBlockControl = false;
};

}  // namespace race
