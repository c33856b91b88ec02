#pragma once

#include "engine/core/event.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/input/pointer_event.h"
#include "menu/layer.h"

namespace menu {

/// A part of the screen on which a finger steers. The stick appears where the finger comes down.
class JoystickTorvic : public GuiComponent, public IPressHandler, public IDragHandler {
public:
    DESCRIBED(JoystickTorvic);

    enum class JoyStickState {
        Idle,
        Dragging,  ///< The finger has moved in this frame.
        Holding,   ///< It has moved before, and is still down.
    };

    JoyStickState GetCurrentJoystickState() const { return CurrentJoystickState; }
    bool IsThisJoystickInState(JoyStickState state) const { return CurrentJoystickState == state; }
    void SetJoystickState(JoyStickState state) { CurrentJoystickState = state; }

    /// From the start of the drag towards the finger; 1 long at the edge of the stick and beyond.
    Vector2 DirValue() const { return dirValue; }
    /// How far the finger has moved in this frame, in pixels.
    Vector2 DeltaValue() const { return deltaValue; }
    bool IsOnEnter() const { return isOnEnter; }  ///< A finger is down.

    Event<const PointerEvent&> OnClick;  ///< The finger has left without a drag.
    Event<> OnStartDragEvt;
    Event<> OnPointerDownEvt;
    Event<> OnPointerUpEvt;

private:
    void WhenCreated() override;
    void LateInFrame() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

    /// Where a point of the screen lies on the canvas, in the world.
    Vector3 ScreenToCanvasPosition(Vector2 screenPosition) const;
    void SetUIPosToRelease();
    bool HasImages() const { return startUI && currentUI && canvas; }

    Weak<Image> startUI, currentUI;  ///< The base and the knob.
    Weak<Canvas> canvas;
    float maxCurrentUIDistance = -1;  ///< How far the knob goes; at -1, half the width of the base.
    bool hideUIOnRelease = true;      ///< Otherwise the images go back to where they were at first.

    JoyStickState CurrentJoystickState = JoyStickState::Idle;
    Vector2 startDragPosition;
    Vector2 deltaValue;
    Vector2 dirValue;
    Vector2 _startUIBasePos, _currentUIBasePos;  ///< Relative to their anchors, so they outlast a turn of the screen.
    int _currentFrame = -1;                      ///< Of the last movement.
    bool isDraged = false;
    bool isOnEnter = false;
};

}  // namespace menu
