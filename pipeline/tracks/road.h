#pragma once

#include <string>
#include <vector>

#include "engine/render/models/model_data.h"
#include "pipeline/tracks/centre_line.h"

namespace pipeline {

/// How far from the centre line the walls are: a track's `boundary`, drawn in along its `narrows`.
class RoadWidth {
public:
    RoadWidth(const Node& track, const CentreLine& line);

    float BoundaryAt(float distance) const { return _boundary - NarrowingAt(distance); }
    float WidestBoundary() const { return _boundary; }
    /// The metres that each side is short of its full width.
    float NarrowingAt(float distance) const;
    /// Where something at this offset on a road of full width goes: the lanes close up, and the rest moves in.
    float OffsetAt(float distance, float offset) const;

private:
    struct Narrow {
        float From;
        float Length;
        float By;
    };

    float _boundary;
    float _lapLength;
    std::vector<Narrow> _narrows;
};

/// Sweeps the strips of a cross-section along the line, on both sides of it, in pieces short enough to be culled. Where
/// the road is narrow, the lanes are cut off and what lies beyond them moves in.
ModelData BuildRoad(const Node& section, const CentreLine& line, const RoadWidth& width, const std::string& material);

/// The shapes "Road", to drive on, and "Wall".
ModelData BuildRoadColliders(const CentreLine& line, const RoadWidth& width);

/// Adds a shape that is not empty, with a part of the same name that draws it with one material.
void AddTrackPiece(ModelData& model, const std::string& name, MeshData geometry, const std::string& material = "lit");

}  // namespace pipeline
