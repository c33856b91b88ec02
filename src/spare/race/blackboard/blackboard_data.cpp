#include "spare/race/blackboard/blackboard_data.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE_ENUM(AnyValue::ValueType, Int, Float, Bool, String, Vector3);
DESCRIBE(AnyValue, FIELD(type), FIELD(intValue), FIELD(floatValue), FIELD(boolValue), FIELD(stringValue),
         FIELD(vector3Value));
DESCRIBE(BlackboardEntryData, FIELD(keyName), FIELD(valueType), FIELD(value));
DESCRIBE(BlackboardData, FIELD(entries));

void BlackboardEntryData::SetValueOnBlackboard(Blackboard& blackboard) const {
    AnyValue chosen = value;
    chosen.type = valueType;
    chosen.Visit(
        [&]<class T>(const T& held) { blackboard.SetValue(TypedKey<T>(blackboard.GetOrRegisterKey(keyName)), held); });
}

void BlackboardData::SetValuesOnBlackboard(Blackboard& blackboard) const {
    for (const auto& entry : entries) entry.SetValueOnBlackboard(blackboard);
}

}  // namespace race
