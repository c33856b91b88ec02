/*
 * Splits the faces of a surface along an outline or a seam and hands back the part inside. The
 * constructor settles the projection and the outline; `TakeFrom` then clips the faces against
 * convex stencils in that projection, leaving the rest in the surface it was given. The piece is
 * finished afterwards: sunk with walls round it, given a back and sides, or both in that order.
 * Corners made by a split get interpolated normals.
 */
#include "pipeline/models/cut.h"

#include <algorithm>
#include <array>
#include <functional>

namespace pipeline {
namespace {

using ShadedFace = ShadedSolid::value_type;

// Positive when `b` points counter-clockwise from `a`. Its sign tells the side of a line, and
// summed round an outline it gives twice the area.
float Crossed(Vector2 a, Vector2 b) {
    return a.x * b.y - a.y * b.x;
}

/// The part of a face to the left of a line, or with `side` -1 to its right.
ShadedFace Beside(const ShadedFace& face, const Projection& flat, Vector2 from, Vector2 to, float side) {
    // The distance is scaled by the length of the line. That does no harm, since only its sign and
    // the ratio of two distances are used.
    const auto distance = [&](const ShadedCorner& corner) {
        return Crossed(to - from, flat(corner.Point) - from) * side;
    };
    ShadedFace part;
    for (std::size_t at = 0; at < face.size(); ++at) {
        const ShadedCorner &corner = face[at], &next = face[(at + 1) % face.size()];
        const float here = distance(corner), there = distance(next);
        // A corner exactly on the line belongs to both sides. The crossing test is strict, so such
        // a corner is not added a second time.
        if (here >= 0) part.push_back(corner);
        if ((here < 0 && there > 0) || (here > 0 && there < 0)) {
            // Distances of 3 and -1 give 3 / 4, so the crossing lies three quarters of the way to
            // the next corner.
            const float share = here / (here - there);
            part.push_back(
                {Lerp(corner.Point, next.Point, share), Normalized(Lerp(corner.Normal, next.Normal, share))});
        }
    }
    return part;
}

Vector3 AreaOfShaded(const ShadedFace& face) {
    Face plain;
    for (const ShadedCorner& corner : face) plain.push_back(corner.Point);
    return AreaOf(plain);
}

// Filters out the slivers and collapsed faces that arise when a cut runs along an existing edge.
bool HasArea(const ShadedFace& face) {
    constexpr float smallest = 1e-7f;  // Square metres, doubled.
    return face.size() >= 3 && Length(AreaOfShaded(face)) > smallest;
}

/// Convex, and counter-clockwise in the projection.
using Stencil = std::vector<Vector2>;

// The outline may run either way round, as long as it does not turn both ways. Turns within the
// tolerance count as straight.
bool IsConvex(const Stencil& outline) {
    bool turnsLeft = false, turnsRight = false;
    for (std::size_t at = 0, count = outline.size(); at < count; ++at) {
        const Vector2 corner = outline[(at + 1) % count];
        const float turn = Crossed(corner - outline[at], outline[(at + 2) % count] - corner);
        turnsLeft |= turn > 1e-7f;
        turnsRight |= turn < -1e-7f;
    }
    return !turnsLeft || !turnsRight;
}

// `TakeWithin` keeps what is left of each edge, so a clockwise stencil would keep nothing. A
// negative sum marks one, and it is reversed.
Stencil CounterClockwise(Stencil stencil) {
    float area = 0;
    for (std::size_t at = 0; at < stencil.size(); ++at) {
        area += Crossed(stencil[at], stencil[(at + 1) % stencil.size()]);
    }
    if (area < 0) std::ranges::reverse(stencil);
    return stencil;
}

// Clipping edge by edge works only for a convex shape, so any other outline is first filled with
// triangles in the plane z = 0.
std::vector<Stencil> StencilsOf(const Outline& outline) {
    if (IsConvex(outline)) return {CounterClockwise(outline)};

    Face flat;
    for (const Vector2& point : outline) flat.emplace_back(point, 0.0f);
    Solid triangles;
    Fill(triangles, flat);
    std::vector<Stencil> stencils;
    for (const Face& triangle : triangles) {
        stencils.push_back(CounterClockwise({triangle.begin(), triangle.end()}));
    }
    return stencils;
}

/// Covers a path with a band, one stencil for each of its lines.
std::vector<Stencil> BandAlong(const Outline& path, float width) {
    std::vector<Stencil> band;
    for (std::size_t at = 0; at + 1 < path.size(); ++at) {
        // Each line is lengthened by half the width at both ends, so neighbouring bands overlap at
        // a bend and leave no notch. A line from (0, 0) to (1, 0) with width 0.2 gives a rectangle
        // from (-0.1, -0.1) to (1.1, 0.1). The overlap is taken once, because the first band has
        // already removed it from the surface.
        const Vector2 along = Normalized(path[at + 1] - path[at]) * width / 2.0f, across(-along.y, along.x);
        const Vector2 from = path[at] - along, to = path[at + 1] + along;
        band.push_back({from - across, to - across, to + across, from + across});
    }
    return band;
}

// Each edge splits off what lies to its right, and the remainder goes on to the next edge; what
// survives the last one is within the stencil. If nothing survives, the original face goes back
// whole, so faces the stencil misses are not broken up.
void TakeWithin(ShadedSolid& surface, const Stencil& stencil, const Projection& flat, ShadedSolid& taken) {
    ShadedSolid rest;
    for (ShadedFace& face : surface) {
        ShadedFace inside = face;
        constexpr float leastFacing = 0.02f;
        // Faces turned away, or more than about 89 degrees off the cut's direction, are not cut.
        // The factor lifts very small areas away from zero before normalising and leaves the
        // direction as it is.
        if (Dot(Normalized(AreaOfShaded(face) * 1e4f), flat.Outward) < leastFacing) inside.clear();
        ShadedSolid outside;
        for (std::size_t at = 0; at < stencil.size() && !inside.empty(); ++at) {
            const Vector2 from = stencil[at], to = stencil[(at + 1) % stencil.size()];
            if (auto part = Beside(inside, flat, from, to, -1); HasArea(part)) outside.push_back(std::move(part));
            inside = Beside(inside, flat, from, to, 1);
        }
        if (HasArea(inside)) {
            taken.push_back(std::move(inside));
            std::ranges::move(outside, std::back_inserter(rest));
        } else {
            rest.push_back(std::move(face));
        }
    }
    surface = std::move(rest);
}

bool IsOnOutline(const Outline& outline, Vector2 point) {
    for (std::size_t at = 0; at < outline.size(); ++at) {
        const Vector2 from = outline[at], edge = outline[(at + 1) % outline.size()] - from;
        // Clamping keeps the nearest point within the edge, and the lower bound avoids dividing by
        // zero where two outline points coincide.
        const float share = Math::Clamp01(Dot(point - from, edge) / std::max(Dot(edge, edge), 1e-12f));
        constexpr float near = 2e-4f;
        if (Length(from + edge * share - point) < near) return true;
    }
    return false;
}

/// Makes a face look the other way.
void Turn(ShadedFace& face) {
    std::ranges::reverse(face);
    for (ShadedCorner& corner : face) corner.Normal = -corner.Normal;
}

}  // namespace

Cut::Cut(PartFields& fields, const Cut* outer) {
    // Only the projection and the outline can come from the outer cut. Depth, thickness and reach
    // start from their own defaults.
    _flat = outer && !fields.Find("from") ? outer->_flat : Projection::Read(fields);
    _depth = fields.Get("depth", 0.0f);
    _thickness = fields.Get("thick", 0.0f);
    _reach = fields.Get("reach", Math::Infinity);
    // A seam's path needs two points where an outline needs three. It returns early, so `round`
    // and `inset` do not apply, and its width above zero is how `TakeFrom` recognises a seam.
    if (const Node* const path = fields.Find("seam")) {
        constexpr float usualWidth = 0.012f;
        _outline = ReadOutline(*path, 2);
        _seamWidth = fields.Get("width", usualWidth);
        return;
    }
    if (outer && !fields.Find("outline")) {
        _outline = outer->_outline;
    } else {
        _outline = WithRoundCorners(ReadOutline(fields.Need("outline"), 3), fields.Get("round", 0.0f));
    }
    if (const float inset = fields.Get("inset", 0.0f); inset != 0) {
        // The inset points overwrite the outline in place, so the ring must not have more points
        // than the outline.
        const Ring ring = InsetRing(_outline, 0, inset);
        std::ranges::transform(ring, _outline.begin(), [](Vector3 point) { return Vector2(point); });
    }
}

Cut Cut::Mirrored() const {
    Cut mirrored = *this;
    // Reflecting the axes is enough: the outline is given in their terms and moves with them.
    for (Vector3* const axis : {&mirrored._flat.Outward, &mirrored._flat.First, &mirrored._flat.Second}) {
        axis->x = -axis->x;
    }
    return mirrored;
}

ShadedSolid Cut::TakeFrom(ShadedSolid& surface) const {
    // Reach is measured from the outermost corner of the whole surface, not from what lies under
    // the outline. A face is judged by its first corner alone.
    float outermost = -Math::Infinity;
    for (const ShadedFace& face : surface) {
        for (const ShadedCorner& corner : face) outermost = std::max(outermost, Dot(corner.Point, _flat.Outward));
    }
    const auto isTooDeep = [&](const ShadedFace& face) {
        return Dot(face.front().Point, _flat.Outward) < outermost - _reach;
    };
    // Faces beyond the reach are set aside so that no stencil can touch them, and rejoin the
    // surface after the cutting.
    const auto deep = std::ranges::stable_partition(surface, std::not_fn(isTooDeep));
    ShadedSolid spared(std::make_move_iterator(deep.begin()), std::make_move_iterator(deep.end()));
    surface.erase(deep.begin(), deep.end());

    ShadedSolid taken;
    for (const Stencil& stencil : _seamWidth > 0 ? BandAlong(_outline, _seamWidth) : StencilsOf(_outline)) {
        TakeWithin(surface, stencil, _flat, taken);
    }
    std::ranges::move(spared, std::back_inserter(surface));
    if (_depth != 0) {
        const Vector3 move = _flat.Outward * -_depth;
        // The walls have to be made before the piece moves, since they run from its old edge to
        // its new one.
        ShadedSolid walls = WallsRound(taken, move);
        for (ShadedFace& face : taken) {
            for (ShadedCorner& corner : face) corner.Point += move;
        }
        std::ranges::move(walls, std::back_inserter(taken));
    }
    if (_thickness > 0) {
        const Vector3 move = _flat.Outward * -_thickness;
        ShadedSolid back = WallsRound(taken, move);
        // The walls of a hollow face inwards, but those of a plate are seen from outside, so they
        // are turned. The loop below works on copies, which keeps the front in place while the
        // turned copies become the back.
        for (ShadedFace& wall : back) Turn(wall);
        for (ShadedFace face : taken) {
            for (ShadedCorner& corner : face) corner.Point += move;
            Turn(face);
            back.push_back(std::move(face));
        }
        std::ranges::move(back, std::back_inserter(taken));
    }
    return taken;
}

ShadedSolid Cut::WallsRound(const ShadedSolid& piece, Vector3 move) const {
    ShadedSolid walls;
    for (const ShadedFace& face : piece) {
        for (std::size_t at = 0; at < face.size(); ++at) {
            const Vector3 from = face[at].Point, to = face[(at + 1) % face.size()].Point;
            // Both ends of an edge can lie on the outline while the edge crosses the inside, as a
            // square's diagonal does. Samples in between rule that out, so edges between
            // neighbouring faces of the piece get no wall.
            const auto isOnEdge = [&](float share) { return IsOnOutline(_outline, _flat(Lerp(from, to, share))); };
            if (!std::ranges::all_of(std::array{0.0f, 0.3f, 0.7f, 1.0f}, isOnEdge)) continue;

            const Face wall{from, to, to + move, from + move};
            const Vector3 normal = Normalized(AreaOf(wall) * 1e4f);
            auto& shaded = walls.emplace_back();
            for (const Vector3& corner : wall) shaded.push_back({corner, normal});
        }
    }
    return walls;
}

}  // namespace pipeline
