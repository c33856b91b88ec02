#include "ui/pressing/click_helpers.h"

#include "engine/core/describe.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/graphics/graphic.h"
#include "engine/gui/graphics/visible_graphics.h"
#include "engine/gui/input/pointer_router.h"
#include "engine/platform/input.h"
#include "services/events/screen_events.h"

namespace ui {

DESCRIBE(ClickEventDetect);
DESCRIBE(ClickShowHide, FIELD(uiObject), METHOD(SetStatus));
DESCRIBE(ToggleCheckAndPassClick, METHOD(OnClick));
DESCRIBE(CacheInputSystem);
DESCRIBE(MainPvPRTotaTouch);

namespace {

struct LastSelection {
    Weak<SceneObject> Object;
};

}  // namespace

void ToggleCheckAndPassClick::OnClick() {
    VisibleGraphics graphics;
    graphics.Collect(VisibleGraphics::Purpose::HitTest);
    for (const auto& graphic : graphics.FindAt(Input::PointerPosition())) {
        if (const auto toggle = graphic->FindInChildren<Toggle>()) return toggle->SetIsOn(true);
    }
}

Weak<SceneObject> CacheInputSystem::LastSelectObject() {
    return Global<LastSelection>().Object;
}

bool CacheInputSystem::CheckLastSelectObject(Weak<SceneObject> object) {
    return LastSelectObject() && LastSelectObject()->Name() == object->Name();
}

void CacheInputSystem::EachFrame() {
    if (Input::PointerWentDown() && PointerRouter::Selected())
        Global<LastSelection>().Object = PointerRouter::Selected();
}

void MainPvPRTotaTouch::OnBeginDrag(const PointerEvent&) {
    EventManager::OnPointDownRotaCamGara.Raise(true);
}

void MainPvPRTotaTouch::OnEndDrag(const PointerEvent&) {
    _isDragging = false;
    EventManager::OnPointDownRotaCamGara.Raise(false);
}

void MainPvPRTotaTouch::OnPointerClick(const PointerEvent& event) {
    // The click that ends a drag comes after the drag's end, so only the event still knows of it.
    if (!_isDragging && !event.IsDragging) EventManager::OnClickToCarMainMenu();
}

}  // namespace ui
