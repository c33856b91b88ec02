/*
 * Small click helpers; the one with a body here looks under the pointer for a toggle and switches
 * it on.
 */
#include "spare/ui/pressing/click_switches.h"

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

void ToggleCheckAndPassClick::OnClick() {
    VisibleGraphics graphics;
    graphics.Collect(VisibleGraphics::Purpose::HitTest);
    for (const auto& graphic : graphics.FindAt(Input::PointerPosition())) {
        // Graphics with no toggle on or below them are passed over, and the search ends at the
        // first hit. A toggle that is already on stays on.
        if (const auto toggle = graphic->FindInChildren<Toggle>()) return toggle->SetIsOn(true);
    }
}

}  // namespace ui
