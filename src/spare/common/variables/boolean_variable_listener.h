#pragma once

#include "common/variables/variable_object.h"
#include "engine/scene/component.h"

namespace common {

/// Turns a variable into events: its state when enabled, and then each change.
class BooleanVariableListener : public Component {
public:
    DESCRIBED(BooleanVariableListener);

private:
    void WhenEnabled() override;
    void EachFrame() override;
    void RaiseState() { (_cachedValue ? _onTrue : _onFalse).Raise(); }

    Weak<BooleanVariable> _variableObject;
    Event<bool> _onVariableObjectChange;
    Event<> _onTrue;
    Event<> _onFalse;
    bool _cachedValue = false;
};

}  // namespace common
