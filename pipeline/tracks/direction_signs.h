#pragma once

#include "pipeline/tracks/centre_line.h"
#include "pipeline/tracks/road.h"

namespace pipeline {

/// Puts a track's direction arrows on the outside of its bends and over its straights' edges, each coloured for the
/// road ahead of it, and a distance board at the start of each bend.
struct GivingDirectionArrowsSetup {
    /// The object that holds the arrows, whose faults are reported at `origin`.
    Node Build(const CentreLine& line, const RoadWidth& width, const Node& origin) const;

    float Setback = 0;         ///< From the boundary.
    float Spacing = 28;        ///< In a bend. On a straight every third is kept.
    float NarrowRadius = 135;  ///< A tighter bend is a sharp one.
    float StraightRadius = 420;
};

}  // namespace pipeline
