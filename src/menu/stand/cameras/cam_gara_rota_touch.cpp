#include "menu/stand/cameras/cam_gara_rota_touch.h"

#include "engine/core/describe.h"
#include "services/events/garage_tuning_events.h"

namespace menu {

DESCRIBE(CamGaraRotaTouch);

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
