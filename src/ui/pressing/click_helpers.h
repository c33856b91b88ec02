#pragma once

#include "common/events/delegates.h"
#include "engine/gui/input/pointer_event.h"
#include "engine/scene/component.h"
#include "ui/layer.h"

namespace ui {

/// Remembers the control that the player pressed last, so that a screen can tell a tap from a change made by code.
/// Objects are compared by name.
class CacheInputSystem : public Component {
public:
    DESCRIBED(CacheInputSystem);

    static Weak<SceneObject> LastSelectObject();
    static bool CheckLastSelectObject(Weak<SceneObject> object);
    /// Whether it was *not* the one.
    static bool CheckSelectObject(Weak<SceneObject> object) { return !CheckLastSelectObject(object); }

private:
    void EachFrame() override;
};

/// The area over the car on the main screen: a drag turns the camera and a tap opens the car.
class MainPvPRTotaTouch : public Component, public IDragHandler, public IClickHandler {
public:
    DESCRIBED(MainPvPRTotaTouch);

    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent&) override { _isDragging = true; }
    void OnEndDrag(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;

private:
    bool _isDragging = false;
};

}  // namespace ui
