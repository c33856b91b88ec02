#pragma once

#include <optional>

#include "common/components/game_layers.h"
#include "engine/physics/physics.h"
#include "race/layer.h"

namespace race {

/// The road straight below a point, within so many metres.
inline std::optional<RayHit> RoadBelow(Vector3 from, float reach) {
    return Physics::Raycast({from, Vectors::Down}, reach, {GameLayers::RoadMask});
}

}  // namespace race
