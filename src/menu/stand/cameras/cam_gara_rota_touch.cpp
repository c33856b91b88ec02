#include "menu/stand/cameras/cam_gara_rota_touch.h"

#include "engine/core/describe.h"
#include "engine/platform/screen.h"
#include "services/events/screen_events.h"

namespace menu {

DESCRIBE(CamGaraRotaTouch, FIELD(OnTap));

void CamGaraRotaTouch::OnPointerClick(const PointerEvent& event) {
    constexpr float StillShare = 0.01f;  // Of the screen's height.
    if (Distance(event.Position, event.PressPosition) < StillShare * Screen::Size().y) OnTap.Raise();
}

void CamGaraRotaTouch::SetPressing(bool isPressing) {
    _isPressing = isPressing;
    EventManager::OnPointDownRotaCamGara.Raise(isPressing);
}

void CamGaraRotaTouch::OnPointerEnter(const PointerEvent&) {
    if (_isPressing) EventManager::OnPointDownRotaCamGara.Raise(true);
}

void CamGaraRotaTouch::OnPointerExit(const PointerEvent&) {
    if (_isPressing) EventManager::OnPointDownRotaCamGara.Raise(false);
}

}  // namespace menu
