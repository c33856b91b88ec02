#pragma once

#include "data/records/enums/car_enums.h"
#include "engine/core/event.h"
#include "engine/core/global.h"
#include "engine/math/vector.h"
#include "race/items/ability.h"

namespace race {

enum class ItemCue {
    MineExplode,
    ElectricBallActive,
    ElectricBallExplode,
    StormCollideWithObject,
    ShockWaveStart,
    RocketExplode,
    CollectItem,
    CollectNitroSmall,
    CollectNitroBig
};
DESCRIBED_ENUM(ItemCue);

/// What the items ask of the race's sound, which fills these in. They may stay empty.
struct ItemSoundSlots {
    static ItemSoundSlots& Instance() { return Global<ItemSoundSlots>(); }

    // An attachment begins (true) or ends a lasting sound on its car.
    Event<Weak<BaseCarController>, Ability::Identity, bool> OnAbilitySound;
    Event<Weak<BaseCarController>, CarType, bool> OnSkillSound;
    Event<ItemCue, Vector3> OnCue;
};

}  // namespace race
