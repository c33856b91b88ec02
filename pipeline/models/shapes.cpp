/*
 * Builds solids from the fields of a part. MakeShape picks a maker by key; the makers here work
 * out cross-sections and hand them to Skin, which makes the faces and turns them outward. Round
 * shapes go through Turned, which takes a profile of radius and height, while boxes and extrusions
 * stack their own rings and have the ends closed.
 */
#include "pipeline/models/shapes.h"

#include <algorithm>

#include "pipeline/models/outline.h"

namespace pipeline {
namespace {

Vector2 OnCircle(float turns) {
    return {std::cos(turns * 2 * Math::Pi), std::sin(turns * 2 * Math::Pi)};
}

/// Turns points of radius and height about y.
Solid Turned(const Outline& profile, PartFields& part) {
    const int sides = part.Count("sides", 12, 3);
    std::vector<Ring> rings;
    for (const Vector2& point : profile) {
        Ring& ring = rings.emplace_back();
        for (int side = 0; side < sides; ++side) {
            // With four sides the half step puts the corners at 45, 135, 225 and 315 degrees, so
            // that the flat sides face the axes. The radius reaches to the corners.
            const Vector2 around = OnCircle((side + 0.5f) / sides) * point.x;
            ring.emplace_back(around.x, point.y, around.y);
        }
    }
    // A profile that starts and ends on the axis closes itself, as its end rings shrink to a
    // point. One that ends elsewhere, without meeting its own start, stays open there.
    return Skin(rings, false);
}

Solid MakeBox(const Node& value, PartFields& part) {
    const Vector3 half = ValueOfField<Vector3>(value) / 2.0f;
    const float bevel = std::min({part.Get("bevel", 0.0f), half.x, half.y, half.z});
    const Vector2 taper = part.Get("taper", Vector2(1));
    const auto ringAt = [&](float y, float inset) {
        const Vector2 scale = Lerp(Vector2(1), taper, Math::InverseLerp(-half.y, half.y, y));
        // In the end rings the inset equals the bevel, so the cut is 0 and the eight points fall
        // together in pairs, leaving four corners. Skin drops the repeats.
        const float x = half.x - inset, z = half.z - inset, cut = bevel - inset;
        Ring ring{{x, y, z - cut},  {x - cut, y, z},  {cut - x, y, z},  {-x, y, z - cut},
                  {-x, y, cut - z}, {cut - x, y, -z}, {x - cut, y, -z}, {x, y, cut - z}};
        for (Vector3& point : ring) point *= Vector3(scale.x, 1, scale.y);
        return ring;
    };
    return Skin({ringAt(-half.y, bevel), ringAt(bevel - half.y, 0), ringAt(half.y - bevel, 0), ringAt(half.y, bevel)},
                true);
}

Solid MakeSphere(const Node& value, PartFields& part) {
    const int rings = part.Count("rings", std::max(part.Get("sides", 12) / 2, 2), 2);
    Outline profile;
    // Runs from the bottom pole at -0.25 turns to the top one at 0.25; 6 rings make steps of 30
    // degrees. The radius at a pole may come out a hair off 0, which the rounding in SpotOf evens
    // out.
    for (int ring = 0; ring <= rings; ++ring) profile.push_back(OnCircle(0.5f * ring / rings - 0.25f) * value.Float());
    return Turned(profile, part);
}

Solid MakeCylinder(const Node& value, PartFields& part) {
    const auto size = ValueOfField<Vector2>(value);
    const float radius = size.x, top = radius * part.Get("taper", 1.0f), half = size.y / 2;
    // Held to the smaller radius and to half the height, so that the profile does not fold back. A
    // taper of 0 leaves no bevel.
    const float bevel = std::min({part.Get("bevel", 0.0f), radius, top, half});
    return Turned({{0, -half},
                   {radius - bevel, -half},
                   {radius, bevel - half},
                   {top, half - bevel},
                   {top - bevel, half},
                   {0, half}},
                  part);
}

Solid MakeCone(const Node& value, PartFields& part) {
    const auto size = ValueOfField<Vector2>(value);
    return Turned({{0, -size.y / 2}, {size.x, -size.y / 2}, {0, size.y / 2}}, part);
}

Solid MakeTorus(const Node& value, PartFields& part) {
    const auto radii = ValueOfField<Vector2>(value);
    const int rings = part.Count("rings", 6, 3);
    Outline profile;
    for (int ring = 0; ring <= rings; ++ring) {
        // The remainder makes the last point exactly the first, so the tube closes.
        profile.push_back(Vector2(radii.x, 0) + OnCircle(static_cast<float>(ring % rings) / rings) * radii.y);
    }
    return Turned(profile, part);
}

Solid MakeLathe(const Node& value, PartFields& part) {
    return Turned(ReadOutline(value, 2), part);
}

Solid MakeExtrusion(const Node& value, PartFields& part) {
    const Outline outline = ReadOutline(value, 3);
    const float half = part.Get("depth", 1.0f) / 2;
    // At most half the depth, or the two middle rings would pass each other.
    const float bevel = std::min(part.Get("bevel", 0.0f), half);
    return Skin({InsetRing(outline, -half, bevel), InsetRing(outline, bevel - half, 0),
                 InsetRing(outline, half - bevel, 0), InsetRing(outline, half, bevel)},
                true);
}

}  // namespace

std::optional<Solid> MakeShape(PartFields& part) {
    static constexpr std::pair<std::string_view, Solid (*)(const Node&, PartFields&)> makers[] = {
        {"box", MakeBox},     {"sphere", MakeSphere}, {"cylinder", MakeCylinder}, {"cone", MakeCone},
        {"torus", MakeTorus}, {"lathe", MakeLathe},   {"extrude", MakeExtrusion}, {"loft", MakeLoft}};
    // The order of the table decides when a part has several of these keys: with both box and
    // sphere it becomes a box.
    for (const auto& [key, make] : makers) {
        if (const Node* const value = part.Find(key)) return make(*value, part);
    }
    return std::nullopt;
}

}  // namespace pipeline
