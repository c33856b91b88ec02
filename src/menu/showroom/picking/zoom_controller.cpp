#include "menu/showroom/picking/zoom_controller.h"

#include "engine/core/describe.h"
#include "engine/gui/input/pointer_router.h"
#include "engine/platform/input.h"
#include "engine/platform/screen.h"
#include "services/analytics/analytics.h"

namespace menu {

DESCRIBE(ShowRoom_ZoomController, FIELD(ZoomSlider), FIELD(view), FIELD(_pinchSpeed), FIELD(_wheelStep),
         FIELD(startValue));

void ShowRoom_ZoomController::OnPointerEnter(const PointerEvent&) {
    FirebaseManager::UILogEvent("ui_showroom", "ui_showroom_zoomcamera");
}

bool ShowRoom_ZoomController::IsOnView(Vector2 screenPoint) const {
    const auto hit = PointerRouter::HitTest(screenPoint);
    return hit && hit->IsWithin(view);
}

void ShowRoom_ZoomController::EachFrame() {
    ZoomTouch();
    const float notches = Input::ScrollDelta().y;
    if (notches != 0 && IsOnView(Input::PointerPosition())) {
        ZoomSlider->SetValue(ZoomSlider->Value() - notches * _wheelStep);
    }
}

void ShowRoom_ZoomController::ZoomTouch() {
    const auto fingers = Input::Pointers();
    if (fingers.size() < 2) {
        _touchDistance = 0;
        return;
    }
    const float distance = glm::distance(fingers[0].Position, fingers[1].Position);
    if (_touchDistance > 0) {
        const float spread = (distance - _touchDistance) / Screen::Size().y;
        ZoomSlider->SetValue(ZoomSlider->Value() - spread * _pinchSpeed);
    } else if (!IsOnView(fingers[0].Position) || !IsOnView(fingers[1].Position)) {
        return;
    }
    _touchDistance = distance;
}

}  // namespace menu
