/*
 * Raises an event only when the joint answer of the conditions differs from the one kept from the
 * last check.
 */
#include "spare/common/feedback/group_condition.h"

#include "engine/core/describe.h"

namespace common {

DESCRIBE(GroupCondition, FIELD(_onChangeToTrue), FIELD(_onChangeToFalse), METHOD(CheckCondition));

void GroupCondition::CheckCondition() {
    const bool isTrue = !Conditions.Any(false, true);
    if (std::exchange(_isTrue, isTrue) != isTrue) (isTrue ? _onChangeToTrue : _onChangeToFalse).Raise();
}

}  // namespace common
