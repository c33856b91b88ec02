#pragma once

#include "engine/gui/controls/slider.h"
#include "engine/gui/input/pointer_event.h"
#include "menu/layer.h"

namespace menu {

/// Moves the camera's zoom slider by a pinch and by the mouse wheel, too. The slider runs from near to far.
class ShowRoom_ZoomController : public Component, public IHoverHandler {
public:
    DESCRIBED(ShowRoom_ZoomController);

    Weak<Slider> ZoomSlider;

    void StartValue() { ZoomSlider->SetValue(startValue); }
    void OnPointerEnter(const PointerEvent& event) override;

private:
    void EachFrame() override;
    void ZoomTouch();
    /// Whether nothing lies over the view of the hall there.
    bool IsOnView(Vector2 screenPoint) const;

    Weak<SceneObject> view;
    float _pinchSpeed = 1.6f;  ///< Slider lengths for a pinch over the height of the screen.
    float _wheelStep = 0.08f;
    float startValue = 0;

    float _touchDistance = 0;  ///< 0 while there is no pinch.
};

}  // namespace menu
