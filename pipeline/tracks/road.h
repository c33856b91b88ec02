#pragma once

#include "engine/render/models/model_data.h"
#include "pipeline/tracks/centre_line.h"

namespace pipeline {

/// Sweeps the strips of a cross-section along the line, on both sides of it, in pieces short enough to be culled.
ModelData BuildRoad(const Node& section, const CentreLine& line);

/// The shapes "Road", to drive on, and "Wall", at `boundary` metres on either side.
ModelData BuildRoadColliders(const CentreLine& line, float boundary);

/// Adds a shape that is not empty, with a part of the same name that draws it with one material.
void AddTrackPiece(ModelData& model, const std::string& name, MeshData geometry, const std::string& material = "lit");

}  // namespace pipeline
