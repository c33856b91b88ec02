/*
 * Listens to a toggle from creation on, and sends its current state through the same handler as
 * later changes.
 */
#include "spare/ui/toggles/toggle_effect.h"

#include "engine/core/describe.h"

namespace ui {

DESCRIBE(ToggleEffect, FIELD(_toggle), FIELD(OnToggleOn), FIELD(OnToggleOff), METHOD(ToggleValueChanged));

void ToggleEffect::WhenCreated() {
    _toggle->OnValueChanged += Bind(this, &ToggleEffect::ToggleValueChanged);
    ToggleValueChanged(_toggle->IsOn());
}

}  // namespace ui
