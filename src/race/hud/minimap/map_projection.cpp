/*
 * Maps world positions and directions onto the flat map. The constructor finds the two track
 * points that lie farthest apart and derives origin, direction and scale from them; Point and
 * Heading then only apply these.
 */
#include "race/hud/minimap/map_projection.h"

#include <utility>

namespace race {

namespace {

Vector2 OnGround(Vector3 point) {
    return {point.x, point.z};
}

/// The southern one first. The first pair wins a tie.
std::pair<Vector2, Vector2> FarthestPoints(std::span<const Vector3> track) {
    std::pair<Vector2, Vector2> best;
    float greatest = 0;
    for (std::size_t first = 0; first < track.size(); ++first) {
        for (const Vector3& second : track.subspan(first + 1)) {
            const float apart = SqrLength(OnGround(second - track[first]));
            // Starting from 0, this also passes over coinciding points, so a track without extent
            // yields two equal points.
            if (apart <= greatest) continue;
            greatest = apart;
            best = {OnGround(track[first]), OnGround(second)};
        }
    }
    if (best.first.y >= best.second.y) std::swap(best.first, best.second);
    return best;
}

}  // namespace

MapProjection::MapProjection(std::span<const Vector3> track, Vector2 anchorA, Vector2 anchorB) : _anchor(anchorA) {
    const auto [a, b] = FarthestPoints(track);
    _origin = a;
    // Keeps the default direction and ratio, as the division below would be by zero.
    if (a == b) return;

    _along = Normalized(b - a);
    // Anchors 200 apart and a span of 1000 give 0.2.
    _ratio = Distance(anchorA, anchorB) / Distance(a, b);
}

Vector2 MapProjection::Point(Vector3 worldPoint) const {
    const Vector2 offset = OnGround(worldPoint) - _origin;
    // The dot products measure the offset along the span and to its left. With _along (0, 1) and
    // ratio 0.2, an offset of (0, 100) becomes (20, 0).
    return _anchor + Vector2(Dot(offset, _along), Dot(offset, Vector2(-_along.y, _along.x))) * _ratio;
}

Quaternion MapProjection::Heading(Vector3 forward) const {
    // A car driving along the span has angle 0; the -90 turns its upward icon to the right.
    return Euler(0, 0, SignedAngle(_along, OnGround(forward)) - 90);
}

}  // namespace race
