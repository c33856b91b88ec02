#pragma once

#include "pipeline/tracks/centre_line.h"
#include "pipeline/tracks/road.h"

namespace pipeline {

/// Puts a track's direction arrows on the outside of its bends and beside its straights, each coloured for the road
/// ahead of it, and a distance board at the start of each bend. They begin at the boundary: over the road they would
/// hide the cars along it.
struct GivingDirectionArrowsSetup {
    /// The object that holds the arrows, whose faults are reported at `origin`.
    Node Build(const CentreLine& line, const RoadWidth& width, const Node& origin) const;

    float BendHalfWidth = 2.8f;
    float StraightHalfWidth = 0.9f;
    float Spacing = 28;        ///< In a bend. On a straight every third is kept.
    float NarrowRadius = 135;  ///< A tighter bend is a sharp one.
    float StraightRadius = 420;
};

}  // namespace pipeline
