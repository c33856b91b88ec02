#pragma once

#include "common/events/delegates.h"
#include "engine/core/asset.h"

namespace common {

/// A multicast slot that scenes share.
template <class Signature>
class DelegateEventObject : public Asset {
public:
    DelegateCollection<Signature> OnRaise;
};

class ActionEventObject : public DelegateEventObject<void()> {
public:
    DESCRIBED(ActionEventObject);

    /// Newest handler first.
    void Raise() { OnRaise.Raise(); }
};

}  // namespace common
