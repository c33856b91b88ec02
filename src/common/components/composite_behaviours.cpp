#include "common/components/composite_behaviours.h"

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"

namespace common {

DESCRIBE(SubBehaviour);
DESCRIBE(ChildBehaviour, FIELD(name), FIELD(_enable));
DESCRIBE(PolyBehaviour, FIELD(Behaviours));
DESCRIBE(Logger);
DESCRIBE(Counter, FIELD(Timer));

void ChildBehaviour::SetEnabled(bool enable) {
    _enable = enable;
    enable ? OnEnable() : OnDisable();
}

void PolyBehaviour::AddSubComponent(Shared<ChildBehaviour> childBehaviour, bool enable) {
    Behaviours.Add(childBehaviour);
    childBehaviour->SetEnabled(enable);
}

void PolyBehaviour::TellParts(void (ChildBehaviour::*callback)()) {
    for (int index = 0; index < Behaviours.Count(); ++index) {
        const auto part = Behaviours[index];
        if (part->IsEnabled()) (*part.*callback)();
    }
}

void Counter::Tick() {
    Timer += Time::Delta();
}

}  // namespace common
