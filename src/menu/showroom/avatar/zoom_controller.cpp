#include "menu/showroom/avatar/zoom_controller.h"

#include <algorithm>

#include "common/events/channels.h"
#include "engine/core/describe.h"
#include "engine/platform/input.h"
#include "services/analytics/analytics.h"

namespace menu {

DESCRIBE(ShowRoom_ZoomController, FIELD(ZoomSlider), FIELD(_pinchArea), FIELD(_walkJoystick), FIELD(_zoomSpeed),
         FIELD(_wheelStep), FIELD(_limitDistance), FIELD(startValue), METHOD(StartValue));

namespace {

constexpr std::string_view NewView[] = {Channels::OnDoneLoadingToShowroom, Channels::OnChangeShowRoomScreenOrientation};

}  // namespace

void ShowRoom_ZoomController::WhenEnabled() {
    for (const auto channel : NewView) {
        ChannelCenter::AddListener(channel, Bind(this, &ShowRoom_ZoomController::StartValue));
    }
}

void ShowRoom_ZoomController::WhenDisabled() {
    for (const auto channel : NewView) {
        ChannelCenter::RemoveListener(channel, Bind(this, &ShowRoom_ZoomController::StartValue));
    }
}

void ShowRoom_ZoomController::StartValue() {
    ZoomSlider->SetValue(startValue);
}

void ShowRoom_ZoomController::OnPointerEnter(const PointerEvent&) {
    FirebaseManager::UILogEvent("ui_showroom", "ui_showroom_zoomcamera");
}

void ShowRoom_ZoomController::EachFrame() {
    if (const float notches = Input::ScrollDelta().y; notches != 0) {
        ZoomSlider->SetValue(ZoomSlider->Value() + notches * _wheelStep);
    }
    ZoomTouch();
}

void ShowRoom_ZoomController::ZoomTouch() {
    const auto touches = Input::Pointers();
    const Rect area = _pinchArea->ScreenRect();
    const bool isPinching =
        touches.size() > 1 && !_walkJoystick->IsOnEnter() &&
        std::ranges::all_of(touches.first(2), [&](const Pointer& touch) { return area.Contains(touch.Position); });
    if (!isPinching) {
        _isZoomTouching = false;
        return;
    }
    const float apart = Distance(touches[0].Position, touches[1].Position);
    if (!std::exchange(_isZoomTouching, true)) _touchDistance = apart;
    if (apart == _touchDistance) return;  // The fingers have only just come down.

    const float step = apart > _touchDistance ? _zoomSpeed : -_zoomSpeed;
    ZoomSlider->SetValue(Math::Clamp(ZoomSlider->Value() + step, _limitDistance.x, _limitDistance.y));
}

}  // namespace menu
