/*
 * Turns the IsUpdate flag into one call of OnPlayAnim, clearing it in the same step as reading it.
 */
#include "spare/ui/opening/anim_ui_simulator.h"

#include <utility>

#include "engine/core/describe.h"

namespace ui {

DESCRIBE(AnimUISimulator, FIELD(ScaleRect), FIELD(DimCanvasGroup), FIELD(_motion), FIELD(IsUpdate), METHOD(OnPlayAnim));

void AnimUISimulator::EachFrame() {
    if (std::exchange(IsUpdate, false)) OnPlayAnim();
}

}  // namespace ui
