#pragma once

#include "engine/core/event.h"
#include "engine/core/global.h"
#include "race/layer.h"

namespace race {

/// How the rockets report a hit, and the HUD learns of it.
struct RocketModeEvent {
    static RocketModeEvent& Current() { return Global<RocketModeEvent>(); }

    /// The player's rocket or shell, by its design id, has hit a car.
    static void PlayerRocketHit_RocketMode(int itemId) { Current().OnPlayerRocketHit_RocketMode.Raise(itemId); }
    static void RocketBonusTime(int targetCount) { Current().OnRocketBonusTime.Raise(targetCount); }

    Event<int> OnPlayerRocketHit_RocketMode;
    Event<int> OnRocketBonusTime;  ///< With the hits so far.
};

}  // namespace race
