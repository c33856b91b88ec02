/*
 * Builds and alters solids whose faces each hold their own copies of their corners. Corners belong
 * together when SpotOf gives them the same grid point; that key serves to drop repeats, to move
 * corners jointly and to find the faces that meet. Skin joins rings and uses Fill for the ends.
 * The order of a face's corners carries its direction, which AreaOf reads and FirstHit and
 * CornerNormals rely on.
 */
#include "pipeline/models/solid.h"

#include <algorithm>
#include <array>
#include <map>

#include "engine/math/random.h"

namespace pipeline {
namespace {

/// Corners in the same tenth of a millimetre are one.
using Spot = std::array<int, 3>;

Spot SpotOf(Vector3 point) {
    constexpr float perMetre = 10000;
    return {Math::RoundToInt(point.x * perMetre), Math::RoundToInt(point.y * perMetre),
            Math::RoundToInt(point.z * perMetre)};
}

Face WithoutRepeats(Face face) {
    const auto coincide = [](Vector3 a, Vector3 b) { return SpotOf(a) == SpotOf(b); };
    face.erase(std::ranges::unique(face, coincide).begin(), face.end());
    // The corners form a loop, so the last may repeat the first, which unique does not see.
    if (face.size() > 1 && coincide(face.front(), face.back())) face.pop_back();
    return face;
}

void AddUnlessEmpty(Solid& solid, Face face) {
    face = WithoutRepeats(std::move(face));
    // The area vector must be longer than 1e-8, which drops faces whose corners lie in a line.
    if (face.size() >= 3 && SqrLength(AreaOf(face)) > 1e-16f) solid.push_back(std::move(face));
}

// Expects the unit normal that goes with AreaOf. The cross product points along it on the inner
// side of an edge; slack also admits points on the edge or just past it.
bool IsWithin(const Face& triangle, Vector3 normal, Vector3 point, float slack) {
    for (int corner = 0; corner < 3; ++corner) {
        const Vector3 edge = triangle[(corner + 1) % 3] - triangle[corner];
        if (Dot(Cross(edge, point - triangle[corner]), normal) <= -slack) return false;
    }
    return true;
}

// Adds up six times the volume, of which the caller needs the sign: it is negative when the faces
// of a closed solid look inward.
float SignedVolume(const Solid& solid) {
    float volume = 0;
    for (const Face& face : solid) volume += Dot(face[0], AreaOf(face));
    return volume;
}

}  // namespace

// Fans out triangles from the first corner. In a concave outline some turn the other way and
// subtract, so the sum still holds.
Vector3 AreaOf(const Face& face) {
    Vector3 area = Vectors::Zero;
    for (std::size_t corner = 1; corner + 1 < face.size(); ++corner) {
        area += Cross(face[corner] - face[0], face[corner + 1] - face[0]);
    }
    return area;
}

Solid Skin(const std::vector<Ring>& rings, bool closeEnds) {
    Solid solid;
    for (std::size_t ring = 0; ring + 1 < rings.size(); ++ring) {
        const Ring &from = rings[ring], &to = rings[ring + 1];
        for (std::size_t point = 0; point < from.size(); ++point) {
            const std::size_t next = (point + 1) % from.size();
            Face face{from[point], from[next], to[next], to[point]};
            // A twisted face is split along the same diagonal as its mirror image.
            if (from[point].x + from[next].x < 0) std::ranges::rotate(face, face.begin() + 1);
            AddUnlessEmpty(solid, std::move(face));
        }
    }

    // The ends are filled even if unwanted, because the sign of the volume is only meaningful for
    // a closed surface. They come last, so cutting back to this count removes them again.
    const std::size_t sides = solid.size();
    // Reversed so that this end faces away from the other and agrees with the sides.
    Fill(solid, Face(rings.front().rbegin(), rings.front().rend()));
    Fill(solid, rings.back());
    if (SignedVolume(solid) < 0) {
        // The first corner stays in place, and with it the diagonal chosen above.
        for (Face& face : solid) std::reverse(face.begin() + 1, face.end());
    }
    if (!closeEnds) solid.resize(sides);
    return solid;
}

// Cuts off ears, triangles of three successive corners, until fewer than three corners remain. The
// count of refusals returns to 0 after a cut; once it reaches the number of corners no ear is
// left, and the loop ends.
void Fill(Solid& solid, Face outline) {
    outline = WithoutRepeats(std::move(outline));  // Its corners are cut off one after another.
    const Vector3 normal = Normalized(AreaOf(outline));
    for (std::size_t at = 0, refused = 0; outline.size() >= 3 && refused < outline.size();) {
        const std::size_t count = outline.size();
        const Face ear{outline[at % count], outline[(at + 1) % count], outline[(at + 2) % count]};
        const auto isInside = [&](Vector3 point) {
            return !std::ranges::count(ear, point) && IsWithin(ear, normal, point, 1e-7f);
        };
        // Refuses an ear that bends inward or would cover another point of the outline. One
        // without area passes, and is cut off without leaving a face.
        if (Dot(AreaOf(ear), normal) < -1e-9f || std::ranges::any_of(outline, isInside)) {
            ++at, ++refused;
            continue;
        }
        AddUnlessEmpty(solid, ear);
        outline.erase(outline.begin() + static_cast<int>((at + 1) % count));
        refused = 0;
    }
}

void Roughen(Solid& solid, float amount, int seed) {
    RandomGenerator random(seed);
    std::map<Spot, Vector3> moved;
    const auto move = [&](Vector3 corner) {
        // The first move of a spot is kept and reused. An offset is drawn even when it goes
        // unused, so the result depends on the order of the faces as well as on the seed.
        return moved.try_emplace(SpotOf(corner), corner + random.InsideUnitSphere() * amount).first->second;
    };
    Solid triangles;
    // Split into triangles because four corners moved separately no longer lie flat.
    for (const Face& face : solid) {
        for (std::size_t corner = 1; corner + 1 < face.size(); ++corner) {
            triangles.push_back({move(face[0]), move(face[corner]), move(face[corner + 1])});
        }
    }
    solid = std::move(triangles);
}

std::optional<Vector3> FirstHit(const Solid& solid, Vector3 origin, Vector3 direction) {
    float nearest = Math::Infinity;
    Face triangle(3);
    for (const Face& face : solid) {
        for (std::size_t corner = 1; corner + 1 < face.size(); ++corner) {
            triangle = {face[0], face[corner], face[corner + 1]};
            const Vector3 normal = Normalized(AreaOf(triangle));
            const float approach = Dot(normal, direction);
            // Skips triangles seen from behind or edge-on, which also avoids a division by 0.
            if (approach >= 0) continue;

            // Counted in lengths of the direction: straight down from a height of 3 to a face at 1
            // it is (1 - 3) / -1 = 2.
            const float distance = Dot(normal, face[0] - origin) / approach;
            if (distance < 0 || distance >= nearest) continue;
            if (IsWithin(triangle, normal, origin + direction * distance, 1e-6f)) nearest = distance;
        }
    }
    if (nearest == Math::Infinity) return std::nullopt;
    return origin + direction * nearest;
}

std::vector<std::vector<Vector3>> CornerNormals(const Solid& solid, float degrees) {
    struct Neighbour {
        Vector3 Normal;
        float Weight;
    };
    std::map<Spot, std::vector<Neighbour>> meeting;
    // A square of 1 mm has an area vector only 2e-6 long; scaling makes that 0.02 before it is
    // normalized.
    const auto normalOf = [](const Face& face) { return Normalized(AreaOf(face) * 1e4f); };
    for (const Face& face : solid) {
        for (std::size_t at = 0, count = face.size(); at < count; ++at) {
            // Weighting by angle makes a flat side count the same however it is split: one corner
            // of 90 degrees or two of 45.
            const float angle = Angle(face[(at + 1) % count] - face[at], face[(at + count - 1) % count] - face[at]);
            meeting[SpotOf(face[at])].push_back({normalOf(face), angle});
        }
    }

    const float leastAlike = std::cos(degrees * Math::Deg2Rad);
    std::vector<std::vector<Vector3>> normals;
    for (const Face& face : solid) {
        const Vector3 own = normalOf(face);
        auto& corners = normals.emplace_back();
        for (const Vector3& corner : face) {
            Vector3 sum = Vectors::Zero;
            for (const Neighbour& other : meeting[SpotOf(corner)]) {
                // A larger dot product means a smaller angle: for 30 degrees it must reach 0.866.
                // With 0 degrees nothing is added, and the corner falls back to its face's own
                // normal.
                if (degrees > 0 && Dot(own, other.Normal) >= leastAlike) sum += other.Normal * other.Weight;
            }
            corners.push_back(sum == Vectors::Zero ? own : Normalized(sum));
        }
    }
    return normals;
}

ShadedSolid Shaded(const Solid& solid, float degrees) {
    const auto normals = CornerNormals(solid, degrees);
    ShadedSolid shaded(solid.size());
    for (std::size_t face = 0; face < solid.size(); ++face) {
        for (std::size_t corner = 0; corner < solid[face].size(); ++corner) {
            shaded[face].push_back({solid[face][corner], normals[face][corner]});
        }
    }
    return shaded;
}

}  // namespace pipeline
