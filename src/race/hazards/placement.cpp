#include "race/hazards/placement.h"

#include "common/components/game_layers.h"
#include "engine/physics/physics.h"
#include "race/track/race_track.h"

namespace race {

const RacePath& HazardPath() {
    const auto track = RaceTrack::Instance();
    return *(track ? track : RaceTrack::FindInScene())->Path();
}

std::optional<Vector3> GroundBelow(Vector3 position, float reach) {
    const auto hit = Physics::Raycast({position, Vectors::Down}, reach, {GameLayers::RoadMask});
    return hit ? std::optional(hit->Point) : std::nullopt;
}

}  // namespace race
