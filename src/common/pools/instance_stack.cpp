/*
 * A last-in, first-out store of weak references that discards destroyed instances as it meets
 * them.
 */
#include "common/pools/instance_stack.h"

#include <algorithm>

namespace common {

Weak<Object> InstanceStack::Take() {
    while (!_kept.empty()) {
        const auto instance = _kept.back();
        _kept.pop_back();
        if (instance) return instance;
    }
    return nullptr;
}

void InstanceStack::Keep(Weak<Object> instance) {
    if (std::ranges::find(_kept, instance) != _kept.end()) {
        throw InvalidOperationError("The object has already been returned to its pool");
    }
    // Destroyed instances go first, so that they take up no room when the size is compared with
    // `MaxKept`.
    std::erase_if(_kept, [](Weak<Object> kept) { return !kept; });
    if (_kept.size() < MaxKept) _kept.push_back(instance);
}

int InstanceStack::Count() const {
    return static_cast<int>(std::ranges::count_if(_kept, &Weak<Object>::operator bool));
}

}  // namespace common
