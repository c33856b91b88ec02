/*
 * Builds a solid by stretching a skin over cross-sections placed along z. The written sections are
 * checked, then sampled at a sorted list of stations, which are packed closer round arches. Each
 * sampled ring is raised over the arches and, for a half body, completed with its mirror image
 * before the rings are skinned.
 */
#include <algorithm>

#include "pipeline/models/section.h"
#include "pipeline/models/shapes.h"

namespace pipeline {
namespace {

/// A round opening along x, open below. It goes right through the body, or in from both sides up to `Inner`.
struct Arch {
    float Z, Y, Radius, Inner;
};

std::vector<Ring> ReadSections(const Node& sections) {
    std::vector<Ring> rings;
    for (const Node& section : sections.Items()) {
        const auto& items = section.Items();
        if (items.size() < 3) section.Fail("a section is its z, then its points");
        Ring ring;
        for (std::size_t at = 1; at < items.size(); ++at) {
            ring.emplace_back(ValueOfField<Vector2>(items[at]), items[0].Float());
        }
        // Points are joined by their index from one section to the next, so the counts must match.
        // The growing z checked next keeps the later divisions by a section's length from being by
        // zero.
        if (!rings.empty() && ring.size() != rings[0].size()) section.Fail("every section needs as many points");
        if (!rings.empty() && ring[0].z <= rings.back()[0].z) section.Fail("z must grow from section to section");
        rings.push_back(std::move(ring));
    }
    if (rings.size() < 2) sections.Fail("a loft needs two sections");
    return rings;
}

/// The slope at a section of a curve that never overshoots its neighbours.
float SlopeAt(const std::vector<Ring>& sections, std::size_t at, std::size_t point, int axis) {
    const auto slopeFrom = [&](std::size_t from) {
        const Vector3 change = sections[from + 1][point] - sections[from][point];
        return change[axis] / change.z;
    };
    // The first and last sections have a neighbour on one side only and take the slope of that
    // single span.
    if (at == 0 || at + 1 == sections.size()) return slopeFrom(at == 0 ? 0 : at - 1);
    const float before = slopeFrom(at - 1), after = slopeFrom(at);
    return SlopeThrough(before, after);
}

Ring SectionAt(const std::vector<Ring>& sections, float z, bool curved) {
    // The search stops at the last span, so `at + 1` stays valid. A z exactly on an inner section
    // falls in the span before it, with t = 1.
    std::size_t at = 0;
    while (at + 2 < sections.size() && sections[at + 1][0].z < z) ++at;
    const float length = sections[at + 1][0].z - sections[at][0].z, t = (z - sections[at][0].z) / length;

    Ring ring;
    for (std::size_t point = 0; point < sections[at].size(); ++point) {
        const Vector3 from = sections[at][point], to = sections[at + 1][point];
        Vector3& between = ring.emplace_back(LerpUnclamped(from, to, t));
        for (int axis = 0; curved && axis < 2; ++axis) {
            const float change = to[axis] - from[axis];
            // Both values say how far the curve's slope departs from the straight line over this
            // span. The correction vanishes at t = 0 and 1, so the curve still passes through the
            // written sections. A leaving value of 1 and an arriving value of 0 add 0.125 at the
            // middle.
            const float leaving = SlopeAt(sections, at, point, axis) * length - change;
            const float arriving = SlopeAt(sections, at + 1, point, axis) * length - change;
            between[axis] += t * (1 - t) * (leaving * (1 - t) - arriving * t);
        }
    }
    return ring;
}

std::vector<float> Stations(const std::vector<Ring>& sections, int steps, const std::vector<Arch>& arches) {
    // The loop adds the start of each span and the steps within it, but not the end, so the last
    // section is put in here.
    std::vector<float> stations{sections.back()[0].z};
    for (std::size_t at = 0; at + 1 < sections.size(); ++at) {
        for (int step = 0; step < steps; ++step) {
            stations.push_back(Math::Lerp(sections[at][0].z, sections[at + 1][0].z, static_cast<float>(step) / steps));
        }
    }
    for (const Arch& arch : arches) {
        // Stations near an arch, even written sections, give way to a fixed pattern. It is densest
        // towards the ends, where the circle is steepest, and reaches just past the radius, where
        // the body has its own height again.
        std::erase_if(stations, [&](float z) { return std::abs(z - arch.Z) < arch.Radius * 1.05f; });
        for (const float share : {-1.01f, -0.98f, -0.87f, -0.66f, -0.35f, 0.0f, 0.35f, 0.66f, 0.87f, 0.98f, 1.01f}) {
            stations.push_back(arch.Z + arch.Radius * share);
        }
    }
    std::ranges::sort(stations);
    return stations;
}

void LiftOver(Ring& ring, const Arch& arch) {
    for (Vector3& point : ring) {
        // The height of the circle at this z: with a radius of 0.5, a point 0.3 from the centre is
        // lifted to 0.4 above the arch's `Y`. Points already higher stay, and those closer to the
        // middle than `Inner` are left alone.
        const float heightSquared = arch.Radius * arch.Radius - (point.z - arch.Z) * (point.z - arch.Z);
        if (heightSquared <= 0 || std::abs(point.x) < arch.Inner) continue;
        point.y = std::max(point.y, arch.Y + std::sqrt(heightSquared));
    }
}

void AddMirrorImage(Ring& ring) {
    // Going backwards lets the ring continue round to its start: a, b, c is followed by the images
    // of c, b, a. The index starts from the old size, so the added points are not mirrored again.
    for (std::size_t at = ring.size(); at-- > 0;) ring.push_back(ring[at] * Vector3(-1, 1, 1));
}

}  // namespace

Solid MakeLoft(const Node& sections, PartFields& part) {
    const std::vector<Ring> written = ReadSections(sections);
    const int steps = part.Count("steps", 1, 1);
    const bool isHalf = part.Get("half", false);
    std::vector<Arch> arches;
    if (const Node* const list = part.Find("arches")) {
        for (const Node& item : list->Items()) {
            const auto& numbers = item.Items();
            if (numbers.size() < 3) item.Fail("an arch is its z, y and radius");
            const float inner = numbers.size() > 3 ? numbers[3].Float() : 0;
            arches.push_back({numbers[0].Float(), numbers[1].Float(), numbers[2].Float(), inner});
        }
    }

    std::vector<Ring> rings;
    for (const float z : Stations(written, steps, arches)) {
        // With a single step there are no stations between the sections except at arches, and the
        // sides stay straight. Mirroring comes after the lifting, so both halves get the same
        // arches.
        Ring& ring = rings.emplace_back(SectionAt(written, z, steps > 1));
        for (const Arch& arch : arches) LiftOver(ring, arch);
        if (isHalf) AddMirrorImage(ring);
    }
    return Skin(rings, true);
}

}  // namespace pipeline
