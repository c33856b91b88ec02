#include "spare/common/variables/boolean_variable_listener.h"

#include "engine/core/describe.h"

namespace common {

DESCRIBE(BooleanVariableListener, FIELD(_variableObject), FIELD(_onVariableObjectChange), FIELD(_onTrue),
         FIELD(_onFalse));

void BooleanVariableListener::WhenEnabled() {
    _cachedValue = _variableObject->Value();
    RaiseState();
}

void BooleanVariableListener::EachFrame() {
    if (_variableObject->Value() == _cachedValue) return;

    _cachedValue = !_cachedValue;
    _onVariableObjectChange.Raise(_cachedValue);
    RaiseState();
}

}  // namespace common
