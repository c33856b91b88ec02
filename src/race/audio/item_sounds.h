#pragma once

#include "data/records/enums/car_enums.h"
#include "engine/core/event.h"
#include "engine/core/global.h"
#include "engine/math/vector.h"
#include "race/audio/items_sound_config.h"
#include "race/basics/ability.h"

namespace race {

/// What the items ask of the race's sound, which listens where there is any.
struct ItemSoundSlots {
    static ItemSoundSlots& Instance() { return Global<ItemSoundSlots>(); }

    // An attachment begins (true) or ends a lasting sound on its car.
    Event<Weak<BaseCarController>, Ability::Identity, bool> OnAbilitySound;
    Event<Weak<BaseCarController>, CarType, bool> OnSkillSound;
    Event<ItemSoundType, Vector3> OnCue;
};

}  // namespace race
