#pragma once

#include <optional>
#include <vector>

#include "engine/math/vector.h"
#include "pipeline/layer.h"

namespace pipeline {

/// Points that go round something.
using Ring = std::vector<Vector3>;

/// Its front is the side from which its corners go round clockwise. It is convex, and more or less flat.
using Face = std::vector<Vector3>;
/// A shape before it has colours and normals.
using Solid = std::vector<Face>;

/// Points out of the front; its length is twice the area.
Vector3 AreaOf(const Face& face);

/// Joins each ring to the next, and closes the two ends if asked to. The rings have the same number of points, of
/// which some may coincide. The faces look outward whichever way the rings go round.
Solid Skin(const std::vector<Ring>& rings, bool closeEnds);

/// Moves every corner by up to `amount`. Corners in one place move together, so the solid stays closed.
void Roughen(Solid& solid, float amount, int seed);

/// Where a ray first meets the front of a face.
std::optional<Vector3> FirstHit(const Solid& solid, Vector3 origin, Vector3 direction);

/// Fills an outline, which may be concave, with triangles.
void Fill(Solid& solid, Face outline);

/// The normal at each corner of each face: the mean of the faces there that differ from it by less than `degrees`.
std::vector<std::vector<Vector3>> CornerNormals(const Solid& solid, float degrees);

struct ShadedCorner {
    Vector3 Point, Normal;
};
/// A surface whose shading is settled, so that cutting it up does not show.
using ShadedSolid = std::vector<std::vector<ShadedCorner>>;

ShadedSolid Shaded(const Solid& solid, float degrees);

}  // namespace pipeline
