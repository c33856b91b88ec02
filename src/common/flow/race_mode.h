#pragma once

#include "common/events/delegates.h"
#include "engine/core/global.h"

namespace common::QuorUtilGP {

/// The layer that keeps the race parameters fills this slot.
inline DelegateObject<bool()>& PvEModeSource() {
    struct Slot : DelegateObject<bool()> {};
    return Global<Slot>();
}

/// Whether the current race is against bots. False while the slot is empty.
inline bool IsPvEMode() {
    return PvEModeSource()();
}

}  // namespace common::QuorUtilGP
