/*
 * Raises the click event only while the control still accepts input.
 */
#include "engine/gui/controls/button.h"

#include "engine/core/describe.h"

namespace engine {

DESCRIBE(Button, FIELD(OnClick), METHOD(Click));

void Button::Click() {
    if (AcceptsInput()) OnClick.Raise();
}

}  // namespace engine
