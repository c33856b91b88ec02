#pragma once

#include <memory>
#include <optional>

#include "engine/gui/input/pointer_event.h"
#include "engine/scene/component.h"
#include "race/hud/controls/gestures.h"
#include "race/layer.h"

namespace race {

class BaseControlAttachment;
class ControlManager;

/// A surface through which the player drives. Before the start it is the accelerator.
class BaseCarControlUI : public Component, public IPressHandler, public IDragHandler {
public:
    DESCRIBED(BaseCarControlUI);

    virtual bool IsPressing() const = 0;
    /// Makes the finger's present place the neutral one.
    virtual void Refresh() = 0;

    bool WaitsForDragThreshold() const override { return false; }
};

/// The touch area over the race. The car drives itself until a finger is down; a drag then steers it, and a double tap
/// fires nitro. The movements of all fingers add up.
class InputController : public BaseCarControlUI {
public:
    DESCRIBED(InputController);

    bool IsPressing() const override { return _pointerCount > 0; }
    void Refresh() override;

    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;

    void LockDoubleTapControl(bool isLock) { _doubleTapControl->SetBlock(isLock); }
    /// Lets this touch report another swipe, which starts where the finger is by then.
    void ResetCheck();

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override;

    void ChangeSensitivity(float sensitivity) { _inputReciever->ChangeSensitive(sensitivity); }
    /// The pixels to one unit of the gestures.
    Vector2 Unit() const;
    void ReportSwipe(float x);
    void Release();

    bool _zoneReceive = true;    ///< A drag picks a lane; otherwise it turns the wheel.
    float _swipeThreshol = 100;  ///< Pixels.

    Weak<ControlManager> _manager;
    Weak<BaseControlAttachment> _controller;
    std::unique_ptr<IControl> _inputReciever;
    std::optional<DoubleTapControl> _doubleTapControl;
    BrakeControl _brakeControl{0.05f, 0.2f};  ///< Nothing listens: the race has no brake.
    int _pointerCount = 0;
    Vector2 _currentPoint;
    std::optional<float> _startDragX;
    bool _hasTriggeredSwipeThresholdReached = false;
};

}  // namespace race
