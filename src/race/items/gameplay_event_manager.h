#pragma once

#include <string>

#include "engine/core/event.h"
#include "engine/core/global.h"
#include "race/basics/ability.h"

namespace race {

/// Events of the race that anyone may listen to.
struct GameplayEventManager {
    static GameplayEventManager& Instance() { return Global<GameplayEventManager>(); }

    Event<Ability::Identity> OnPlayerUsingItem;  ///< Only in a race that has a level.
    Event<float> OnAchieveNotiShow;              ///< The HUD's standings fade for that long.
};

}  // namespace race
