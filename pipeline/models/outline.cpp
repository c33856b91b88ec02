/*
 * Reads flat outlines and reshapes them: InsetRing moves the edges inward at a given depth, and
 * WithRoundCorners replaces corners by short curves. Both treat the outline as closed, so the last
 * point is joined to the first.
 */
#include "pipeline/models/outline.h"

#include <algorithm>

namespace pipeline {

Outline ReadOutline(const Node& points, std::size_t least) {
    Outline outline;
    for (const Node& point : points.Items()) outline.push_back(ValueOfField<Vector2>(point));
    if (outline.size() < least) points.Fail("too few points");
    return outline;
}

Ring InsetRing(const Outline& outline, float z, float inset) {
    Ring flat;
    for (const Vector2& point : outline) flat.emplace_back(point, z);
    // Follows the winding, so the edge normals below point inward for either direction.
    const Vector3 normal = Normalized(AreaOf(flat));

    Ring ring = flat;
    for (std::size_t at = 0, count = flat.size(); at < count; ++at) {
        const Vector3 before = Cross(normal, Normalized(flat[at] - flat[(at + count - 1) % count]));
        const Vector3 after = Cross(normal, Normalized(flat[(at + 1) % count] - flat[at]));
        constexpr float sharpestMitre = 0.3f;
        // At a right angle the dot product is 0 and the corner moves by `inset` along both
        // normals. The lower limit keeps a sharp corner from shooting far away.
        ring[at] += (before + after) * inset / std::max(1 + Dot(before, after), sharpestMitre);
    }
    return ring;
}

Outline WithRoundCorners(const Outline& outline, float radius) {
    if (radius <= 0) return outline;

    Outline round;
    for (std::size_t at = 0, count = outline.size(); at < count; ++at) {
        const Vector2 corner = outline[at];
        const auto towards = [&](Vector2 neighbour) {
            const float length = Length(neighbour - corner);
            // Stopping at 0.45 of an edge keeps the curves at its two ends from meeting.
            return Lerp(corner, neighbour, std::min(0.45f, radius / std::max(length, 1e-4f)));
        };
        const Vector2 from = towards(outline[(at + count - 1) % count]), to = towards(outline[(at + 1) % count]);
        // Three points of a quadratic curve; the middle one is a quarter `from`, half `corner` and
        // a quarter `to`.
        for (const float t : {0.0f, 0.5f, 1.0f}) {
            round.push_back(Lerp(Lerp(from, corner, t), Lerp(corner, to, t), t));
        }
    }
    return round;
}

}  // namespace pipeline
