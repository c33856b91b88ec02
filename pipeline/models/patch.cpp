/*
 * Lays a four-cornered patch on a surface. A grid over the corners is projected along rays onto
 * the solids of the node, then lifted slightly off them. Corners and result are in the space of
 * the part, while the surface is in that of the node.
 */
#include <algorithm>

#include "engine/math/rotation.h"
#include "pipeline/models/projection.h"
#include "pipeline/models/shapes.h"

namespace pipeline {
namespace {

/// Pulls the corners of the unit square in, at 1 all the way to a disc.
Vector2 RoundedOff(Vector2 share, float roundness) {
    const Vector2 square = share * 2.0f - 1.0f;
    // The corner (1, 1) moves to about (0.71, 0.71), on the unit circle, while (1, 0) stays.
    const Vector2 disc = square * glm::sqrt(1.0f - Vector2(square.y * square.y, square.x * square.x) / 2.0f);
    return (Lerp(square, disc, roundness) + 1.0f) / 2.0f;
}

}  // namespace

Solid MakePatch(const Node& corners, PartFields& part, const Solid& surface, const Matrix4& placement) {
    if (corners.Items().size() != 4) corners.Fail("a patch has four corners");
    Vector2 quad[4];
    std::ranges::transform(corners.Items(), quad, ValueOfField<Vector2>);
    const Projection side = Projection::Read(part);
    // At least one step each way, as the grid position is divided by them.
    const glm::ivec2 steps = glm::max(glm::ivec2(part.Get("steps", Vector2(3, 1))), 1);
    const float lift = part.Get("lift", 0.012f), roundness = part.Get("round", 0.0f);

    // Hits go back to the space of the part, because the caller applies the placement again.
    const Matrix4 back = Inverse(placement);
    const Vector3 inward = Normalized(MultiplyVector(placement, -side.Outward));
    const Vector2 middle = (quad[0] + quad[1] + quad[2] + quad[3]) / 4.0f;
    const auto landed = [&](int column, int row) {
        const Vector2 share = RoundedOff(Vector2(column, row) / Vector2(steps), roundness);
        // The corners go round the patch, so 0 to 1 is one side and 3 to 2 the opposite one.
        const Vector2 wanted = Lerp(Lerp(quad[0], quad[1], share.x), Lerp(quad[3], quad[2], share.x), share.y);
        constexpr int tries = 30;
        constexpr float standOff = 30;
        // A point that overhangs the surface creeps towards the middle until it lands.
        for (int attempt = 0; attempt <= tries; ++attempt) {
            // Attempt 0 tries the wanted point and attempt 30 the middle. If that misses too, the
            // patch fails.
            const Vector2 at = Lerp(wanted, middle, static_cast<float>(attempt) / tries);
            const Vector3 origin = side.First * at.x + side.Second * at.y + side.Outward * standOff;
            if (const auto hit = FirstHit(surface, MultiplyPoint(placement, origin), inward)) {
                return MultiplyPoint(back, *hit);
            }
        }
        corners.Fail("the patch lands on nothing");
    };

    Solid patch;
    for (int row = 0; row < steps.y; ++row) {
        for (int column = 0; column < steps.x; ++column) {
            Face& face = patch.emplace_back(Face{landed(column, row), landed(column + 1, row),
                                                 landed(column + 1, row + 1), landed(column, row + 1)});
            // Makes the face look outward, whichever way round the corners were written.
            if (Dot(AreaOf(face), side.Outward) < 0) std::ranges::reverse(face);
        }
    }
    // Taken before any corner moves, since lifting changes the faces.
    const auto normals = CornerNormals(patch, 180);
    for (std::size_t face = 0; face < patch.size(); ++face) {
        for (int corner = 0; corner < 4; ++corner) patch[face][corner] += normals[face][corner] * lift;
    }
    return patch;
}

}  // namespace pipeline
