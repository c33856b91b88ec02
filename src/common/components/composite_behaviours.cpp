/*
 * Describes the behaviours' fields and holds their longer bodies.
 */
#include "common/components/composite_behaviours.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"

namespace common {

DESCRIBE(SubBehaviour);
DESCRIBE(ChildBehaviour, FIELD(name), FIELD(_enable));
DESCRIBE(Logger);
DESCRIBE(Counter, FIELD(Timer));

void ChildBehaviour::SetEnabled(bool enable) {
    // Changes before the call, so a hook that asks IsEnabled sees the new state.
    _enable = enable;
    enable ? OnEnable() : OnDisable();
}

void Counter::Tick() {
    Timer += Time::Delta();
}

}  // namespace common
