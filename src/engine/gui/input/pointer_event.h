#pragma once

#include "engine/core/weak.h"
#include "engine/math/vector.h"

// A component that implements one of these interfaces hears of pointers on its own graphic and on those of its
// descendants; the nearest object with an enabled handler gets the event. One press gives, in this order: down,
// begin-drag, drag, end-drag, up, click.

namespace engine {

class SceneObject;

/// Positions are in pixels from the bottom left of the screen.
struct PointerEvent {
    int PointerId = 0;
    Vector2 Position;
    Vector2 Delta;  ///< Since this pointer's last event; for the wheel, in notches.
    Vector2 PressPosition;
    Weak<SceneObject> Hit;      ///< The object whose graphic is under the pointer now.
    Weak<SceneObject> Pressed;  ///< The one whose graphic was under it when it came down.
    bool IsDragging = false;
};

class IPressHandler {
public:
    virtual void OnPointerDown(const PointerEvent& event) = 0;
    /// Comes wherever the pointer lifts, and as soon as another object takes the press over as a drag.
    virtual void OnPointerUp(const PointerEvent&) {}

protected:
    ~IPressHandler() = default;
};

class IClickHandler {
public:
    /// The pointer came down and lifted on this object, and no other object dragged it.
    virtual void OnPointerClick(const PointerEvent& event) = 0;

protected:
    ~IClickHandler() = default;
};

class IDragHandler {
public:
    virtual void OnBeginDrag(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent& event) = 0;
    virtual void OnEndDrag(const PointerEvent&) {}

    /// False makes the first pixel of movement a drag, as steering and sliders want.
    virtual bool WaitsForDragThreshold() const { return true; }
    /// False offers a drag that sets off this way to the handlers above first, as a row inside a list does.
    virtual bool WantsDrag(Vector2 /*direction*/) const { return true; }

protected:
    ~IDragHandler() = default;
};

/// Every object from the hit graphic up to the root is entered, not only the nearest.
class IHoverHandler {
public:
    virtual void OnPointerEnter(const PointerEvent&) {}
    virtual void OnPointerExit(const PointerEvent&) {}

protected:
    ~IHoverHandler() = default;
};

class IWheelHandler {
public:
    virtual void OnWheel(const PointerEvent& event) = 0;

protected:
    ~IWheelHandler() = default;
};

/// On an object with a control: that object became, or ceased to be, the selected one.
class ISelectHandler {
public:
    virtual void OnSelect() {}
    virtual void OnDeselect() {}

protected:
    ~ISelectHandler() = default;
};

/// On the object of a graphic: lets a press at some points through to whatever lies beneath.
class IHitFilter {
public:
    virtual bool CatchesPoint(Vector2 screenPoint) = 0;

protected:
    ~IHitFilter() = default;
};

}  // namespace engine
