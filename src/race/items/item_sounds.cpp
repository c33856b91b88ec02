#include "race/items/item_sounds.h"

#include "engine/core/describe.h"

namespace race {

DESCRIBE_ENUM(ItemCue, MineExplode, ElectricBallActive, ElectricBallExplode, StormCollideWithObject, ShockWaveStart,
              RocketExplode, CollectItem, CollectNitroSmall, CollectNitroBig);

}  // namespace race
