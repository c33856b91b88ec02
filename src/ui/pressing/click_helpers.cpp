#include "ui/pressing/click_helpers.h"

#include "engine/core/describe.h"
#include "engine/gui/graphics/graphic.h"
#include "engine/gui/graphics/visible_graphics.h"
#include "engine/gui/input/pointer_router.h"
#include "engine/platform/input.h"
#include "services/events/screen_events.h"

namespace ui {

DESCRIBE(CacheInputSystem);
DESCRIBE(MainPvPRTotaTouch);

namespace {

struct LastSelection {
    Weak<SceneObject> Object;
};

}  // namespace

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
