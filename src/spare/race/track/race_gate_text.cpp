/*
 * Shows "Start" when created; each enabling then raises index before showing it, so 1 becomes
 * "Snap 2".
 */
#include "spare/race/track/race_gate_text.h"

#include "engine/core/describe.h"
#include "engine/gui/text/world_text.h"

namespace race {

DESCRIBE(RaceGateText, FIELD(index), FIELD(_label));

void RaceGateText::WhenCreated() {
    _label->SetText("Start");
}

void RaceGateText::WhenEnabled() {
    _label->SetText(fmt::format("Snap {}", ++index));
}

}  // namespace race
