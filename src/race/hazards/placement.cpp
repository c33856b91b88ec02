/*
 * Finds the path for hazards through the track's instance, or by searching the scene when there is
 * none.
 */
#include "race/hazards/placement.h"

#include "race/track/race_track.h"

namespace race {

const RacePath& HazardPath() {
    const auto track = RaceTrack::Instance();
    return *(track ? track : RaceTrack::FindInScene())->Path();
}

}  // namespace race
