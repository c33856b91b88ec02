#include "spare/common/components/poly_behaviour.h"

#include "engine/core/describe.h"

namespace common {

DESCRIBE(PolyBehaviour, FIELD(Behaviours));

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

}  // namespace common
