/*
 * Collects the look of a part and turns its shaded faces into a coloured mesh. `Read` changes only
 * what the part sets, so values copied from an enclosing part carry on. `Apply` first measures the
 * solid along the gradient's axis, then colours each corner by its place in that range and varies
 * the brightness from face to face.
 */
#include "pipeline/models/finish.h"

#include <algorithm>

#include "engine/math/random.h"

namespace pipeline {
namespace {

Color ColorAlong(const std::vector<Color>& gradient, float share) {
    // With three colours, a share of 0.75 gives place 1.5, halfway from the second to the third. A
    // share of 1 lands on the last colour, where the limit keeps the index in range. The share
    // must lie within 0 to 1.
    const float place = share * static_cast<float>(gradient.size() - 1);
    const auto before = static_cast<std::size_t>(place);
    return Lerp(gradient[before], gradient[std::min(before + 1, gradient.size() - 1)], place - before);
}

// Drops the axis the normal follows most, which keeps the texture from being stretched much. Ties
// go to y first.
Vector2 BoxMapped(Vector3 point, Vector3 normal) {
    const Vector3 facing = glm::abs(normal);
    if (facing.y >= facing.x && facing.y >= facing.z) return {point.x, point.z};
    return {facing.x > facing.z ? point.z : point.x, point.y};
}

}  // namespace

void Finish::Read(PartFields& part) {
    if (const Node* const material = part.Find("material")) Material = material->Text();
    if (const Node* const color = part.Find("color")) Gradient = {ValueOfField<Color>(*color)};
    // Read after `color`, so a gradient wins when a part gives both.
    if (const Node* const colors = part.Find("gradient")) {
        if (colors->Items().empty()) colors->Fail("a gradient needs colours");
        Gradient.clear();
        for (const Node& color : colors->Items()) Gradient.push_back(ValueOfField<Color>(color));
    }
    GradientAxis = part.Axis("along").value_or(GradientAxis);
    SmoothDegrees = part.Get("smooth", SmoothDegrees);
    Mottle = part.Get("mottle", Mottle);
    Seed = part.Get("seed", Seed);
}

MeshData Finish::Apply(const ShadedSolid& solid) const {
    float low = Math::Infinity, high = -Math::Infinity;
    for (const auto& face : solid) {
        for (const auto& corner : face) {
            low = std::min(low, corner.Point[GradientAxis]);
            high = std::max(high, corner.Point[GradientAxis]);
        }
    }

    RandomGenerator random(Seed);
    MeshData mesh;
    auto& indices = mesh.IndicesOf(0);
    for (const auto& face : solid) {
        // One draw per face keeps its corners equally bright; a mottle of 0.1 gives 0.9 to 1.1.
        // The fixed seed makes the result repeatable for the same faces in the same order.
        const float brightness = 1 + random.Range(-Mottle, Mottle);
        const auto first = static_cast<std::uint32_t>(mesh.Vertices.size());
        for (std::uint32_t corner = 0; corner < face.size(); ++corner) {
            const auto [point, normal] = face[corner];
            const Color color = ColorAlong(Gradient, Math::InverseLerp(low, high, point[GradientAxis]));
            mesh.Vertices.push_back({point, normal, BoxMapped(point, normal), (color * brightness).WithAlpha(color.a)});
            // The face becomes a fan round its first corner, so five corners give 0 1 2, 0 2 3 and
            // 0 3 4. This needs convex faces. No vertices are shared between faces, so each keeps
            // its own normals and colours.
            if (corner >= 2) indices.insert(indices.end(), {first, first + corner - 1, first + corner});
        }
    }
    return mesh;
}

}  // namespace pipeline
