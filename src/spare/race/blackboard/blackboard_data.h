#pragma once

#include <string>
#include <vector>

#include "engine/core/asset.h"
#include "engine/math/vector.h"
#include "race/blackboard/blackboard.h"

namespace race {

/// One value of one of five kinds, as content writes it.
struct AnyValue {
    DESCRIBED(AnyValue);

    enum class ValueType { Int, Float, Bool, String, Vector3 };

    /// Calls `use` with the field that `type` names.
    template <class Use>
    auto Visit(Use use) const {
        switch (type) {
            case ValueType::Int: return use(intValue);
            case ValueType::Float: return use(floatValue);
            case ValueType::Bool: return use(boolValue);
            case ValueType::String: return use(stringValue);
            case ValueType::Vector3: return use(vector3Value);
        }
        throw RangeError("The value is of no known kind");
    }

    /// Converts nothing: any type but the value's own throws `InvalidOperationError`.
    template <class T>
    T ConvertValue() const {
        return Visit([](const auto& value) { return AsType<T>(value); });
    }

    template <class T, class Held>
    static T AsType([[maybe_unused]] const Held& value) {
        if constexpr (std::is_same_v<T, Held>) return value;
        throw InvalidOperationError(fmt::format("Cannot convert {} to {}", TypeName<Held>(), TypeName<T>()));
    }

    ValueType type{};
    int intValue = 0;
    float floatValue = 0;
    bool boolValue = false;
    std::string stringValue;
    Vector3 vector3Value;
};
DESCRIBED_ENUM(AnyValue::ValueType);

struct BlackboardEntryData {
    DESCRIBED(BlackboardEntryData);

    void SetValueOnBlackboard(Blackboard& blackboard) const;

    std::string keyName;
    AnyValue::ValueType valueType{};  ///< Holds over the value's own `type`.
    AnyValue value;
};

/// Hand-written entries for a blackboard. A later one replaces an earlier one of the same name.
class BlackboardData : public Asset {
public:
    DESCRIBED(BlackboardData);

    void SetValuesOnBlackboard(Blackboard& blackboard) const;

private:
    std::vector<BlackboardEntryData> entries;
};

}  // namespace race
