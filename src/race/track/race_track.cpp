/*
 * Describes the track components and finds the track, preferring the singleton's instance to a
 * search of the scenes.
 */
#include "race/track/race_track.h"

#include "engine/core/describe.h"
#include "engine/scene/scene.h"

namespace race {

DESCRIBE(RaceTrack, FIELD(_ref), FIELD(_sampleDistance), FIELD(_reverse), FIELD(_path));
DESCRIBE(MapManager);

Weak<RaceTrack> RaceTrack::FindInScene() {
    return Instance() ? Instance() : Scenes::Find<RaceTrack>(Inactive::Include);
}

}  // namespace race
