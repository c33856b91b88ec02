#pragma once

#include <vector>

#include "pipeline/tracks/centre_line.h"

// Putting things along a track; docs/tracks.md has the keys.

namespace pipeline {

class RoadWidth;

struct TrackPlace {
    float Distance = 0;
    float Offset = 0;
};

/// Metres from the gate, or a share of the lap such as "25%".
float ReadTrackDistance(const Node& node, const CentreLine& line);

/// Every place that the keys `along`, `every`, `times`, `until` and `across` give, row by row.
std::vector<TrackPlace> ReadTrackPlaces(const Node& keys, const CentreLine& line);

/// Writes a pose into an object.
void SetPose(Node& object, Vector3 position, Quaternion rotation);

/// Appends to `siblings` a copy of each object for each of its places. One without `along` is taken as it is.
void PlaceAlongTrack(const Node& objects, const CentreLine& line, const RoadWidth& width, Node& siblings);

}  // namespace pipeline
