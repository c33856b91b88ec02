#pragma once

#include <string>
#include <utility>
#include <vector>

#include "common/layer.h"
#include "engine/core/asset.h"

namespace common {

/// An asset that holds one value, which one component writes and any others read. A class that derives from it lists
/// `DeveloperDescription` and `_value` in its own description.
template <class T>
class VariableObject : public Asset {
public:
    virtual T Value() const { return _value; }
    virtual void SetValue(T value) { _value = std::move(value); }
    operator T() const { return Value(); }

    std::string DeveloperDescription;

protected:
    T _value{};
};

class BooleanVariable : public VariableObject<bool> {
public:
    DESCRIBED(BooleanVariable);
};

class IntegerVariable : public VariableObject<int> {
public:
    DESCRIBED(IntegerVariable);
};

class FloatVariable : public VariableObject<float> {
public:
    DESCRIBED(FloatVariable);
};

class StringVariable : public VariableObject<std::string> {
public:
    DESCRIBED(StringVariable);
};

/// A constant, or a variable that stands in for it. To be a described field it needs a described class of its own.
template <class T>
struct VariableReference {
    T Value() const { return UseConstant ? ConstantValue : Variable->Value(); }
    void SetValue(T value) {
        if (!UseConstant) return Variable->SetValue(std::move(value));
        ConstantValue = std::move(value);
    }
    operator T() const { return Value(); }
    void Dispose() { Variable = nullptr; }

    T ConstantValue{};
    bool UseConstant = true;
    Weak<VariableObject<T>> Variable;
};

template <class T>
class CollectionObject : public VariableObject<std::vector<VariableReference<T>>> {
public:
    int Count() const { return static_cast<int>(this->_value.size()); }
    T operator[](int index) const { return this->_value.at(index).Value(); }
};

}  // namespace common
