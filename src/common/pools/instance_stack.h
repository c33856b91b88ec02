#pragma once

#include <vector>

#include "common/layer.h"
#include "engine/core/object.h"

namespace common {

/// The instances that a pool keeps, the latest returned on top. It owns none of them, and passes over those that have
/// been destroyed, with their scene say.
class InstanceStack {
public:
    /// An instance that is returned to a full stack is forgotten.
    static constexpr std::size_t MaxKept = 10000;

    /// Absent when none is kept.
    Weak<Object> Take();
    /// Throws `InvalidOperationError` for one that is already kept.
    void Keep(Weak<Object> instance);

    int Count() const;
    void Clear() { _kept.clear(); }

private:
    std::vector<Weak<Object>> _kept;
};

}  // namespace common
