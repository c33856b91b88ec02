#pragma once

#include <limits>
#include <mutex>
#include <string>
#include <utility>

#include "common/layer.h"
#include "engine/text/format.h"

namespace common {

/// A value with several writers, of which a lower priority cannot overwrite a higher. Any thread may use it.
template <class T>
class SetOrder {
public:
    static constexpr int Unset = std::numeric_limits<int>::min();

    T Value() const {
        const std::lock_guard lock(_lock);
        return _value;
    }
    int CurrentPriority() const {
        const std::lock_guard lock(_lock);
        return _currentPriority;
    }
    bool HasValue() const { return CurrentPriority() != Unset; }
    operator T() const { return Value(); }

    /// An equal priority overwrites. Returns whether it was stored.
    bool SetValue(T value, int priority) {
        const std::lock_guard lock(_lock);
        if (priority < _currentPriority) return false;
        _value = std::move(value);
        _currentPriority = priority;
        return true;
    }

    void Reset() {
        const std::lock_guard lock(_lock);
        _value = T();
        _currentPriority = Unset;
    }

    std::string ToString() const {
        const T value = Value();
        if constexpr (requires { value.IsNull(); }) {
            if (value.IsNull()) return "[unset]";
        }
        return ToText(value);
    }

private:
    mutable std::mutex _lock;
    T _value{};
    int _currentPriority = Unset;
};

}  // namespace common
