#pragma once

#include "engine/gui/controls/slider.h"
#include "menu/layer.h"
#include "menu/showroom/avatar/joystick.h"

namespace menu {

/// The slider that brings the camera nearer to the avatar. Two fingers and the mouse wheel move it too.
class ShowRoom_ZoomController : public GuiComponent, public IHoverHandler {
public:
    DESCRIBED(ShowRoom_ZoomController);

    /// Where the camera begins, also each time that the showroom is built anew or the screen turns.
    void StartValue();

    Weak<Slider> ZoomSlider;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override;
    void OnPointerEnter(const PointerEvent& event) override;
    void ZoomTouch();

    Weak<RectTransform> _pinchArea;      ///< Where two fingers zoom.
    Weak<JoystickTorvic> _walkJoystick;  ///< A thumb on it and one that looks round do not.
    // Of the slider's value.
    float _zoomSpeed = 0.5f;  ///< In each frame of pinching.
    float _wheelStep = 0.1f;
    Vector2 _limitDistance{0, 1};
    float startValue = 0;

    float _touchDistance = 0;  ///< Between the fingers when the pinch began.
    bool _isZoomTouching = false;
};

}  // namespace menu
