#pragma once

#include "common/components/composite_behaviours.h"
#include "common/layer.h"
#include "engine/core/list.h"
#include "engine/scene/component.h"

namespace common {

/// Passes its enabling, frames and disabling on to the parts that are switched on.
class PolyBehaviour : public Component {
public:
    DESCRIBED(PolyBehaviour);

    void AddSubComponent(Shared<ChildBehaviour> childBehaviour, bool enable);

    List<Shared<ChildBehaviour>> Behaviours;

protected:
    void WhenEnabled() override { TellParts(&ChildBehaviour::OnEnable); }
    void EachFrame() override { TellParts(&ChildBehaviour::Tick); }
    void WhenDisabled() override { TellParts(&ChildBehaviour::OnDisable); }

private:
    void TellParts(void (ChildBehaviour::*callback)());
};

}  // namespace common
