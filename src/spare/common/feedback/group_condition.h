#pragma once

#include "common/events/delegates.h"
#include "engine/scene/component.h"

namespace common {

/// Watches conditions every frame, and tells when all have come true and when one has ceased to be.
class GroupCondition : public Component {
public:
    DESCRIBED(GroupCondition);

    void CheckCondition();

    DelegateCollection<bool()> Conditions;  ///< None at all count as true.

private:
    void EachFrame() override { CheckCondition(); }

    Event<> _onChangeToTrue;
    Event<> _onChangeToFalse;
    bool _isTrue = false;
};

}  // namespace common
