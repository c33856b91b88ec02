#pragma once

#include "pipeline/models/outline.h"
#include "pipeline/models/projection.h"

namespace pipeline {

/// Takes a piece out of a surface: what an outline encloses as seen from one side, or a seam along a path.
class Cut {
public:
    /// What the fields do not say is as in the cut round it.
    explicit Cut(PartFields& fields, const Cut* outer = nullptr);

    /// The same on the other side of x = 0.
    Cut Mirrored() const;

    /// Gives the piece back: sunk by `depth`, with walls round it, or `thick` like a plate. Faces that look away from
    /// the cut's side stay.
    ShadedSolid TakeFrom(ShadedSolid& surface) const;

private:
    /// Joins the piece's edge to where it comes to lie when it is moved.
    ShadedSolid WallsRound(const ShadedSolid& piece, Vector3 move) const;

    Projection _flat;
    Outline _outline;  ///< Or a seam's path.
    float _seamWidth = 0;
    float _reach = Math::Infinity;
    float _depth = 0;
    float _thickness = 0;
};

}  // namespace pipeline
