/*
 * Turns written numbers and point lists into smooth curves, and works out at which z a shape needs
 * a cross-section. The constructor fills in the curves and the pitch before it calls Stations as a
 * check, since that reads both. Stations works its list out afresh on each call.
 */
#include "pipeline/models/section.h"

#include <algorithm>
#include <cmath>

#include "pipeline/models/part_fields.h"

namespace pipeline {
namespace {

Curve SmoothThrough(const Node& points) {
    if (points.IsScalar()) return Curve::Constant(points.Float());

    std::vector<Vector2> knots;
    for (const Node& point : points.Items()) {
        knots.push_back(ValueOfField<Vector2>(point));
        if (knots.size() > 1 && knots.back().x <= knots[knots.size() - 2].x) point.Fail("z must grow along a curve");
    }
    if (knots.size() < 2) points.Fail("a curve needs two points");

    const auto slopeFrom = [&](std::size_t at) {
        const Vector2 change = knots[at + 1] - knots[at];
        return change.y / change.x;
    };
    std::vector<Curve::Key> keys;
    for (std::size_t at = 0; at < knots.size(); ++at) {
        const float before = slopeFrom(at == 0 ? 0 : at - 1), after = slopeFrom(std::min(at, knots.size() - 2));
        // At either end both slopes come from the one segment there, so the curve keeps to its
        // direction. Between segments of slope 1 and 3 the result is 2 * 3 / 4 = 1.5; at a peak or
        // a dip it is 0.
        const float slope = SlopeThrough(before, after);
        keys.push_back({knots[at].x, knots[at].y, slope, slope});
    }
    return Curve(std::move(keys));
}

}  // namespace

SectionCurves::SectionCurves(const Node& curves, const Node* pitch) {
    for (const Node& curve : curves.Members()) _curves.emplace(curve.Key(), SmoothThrough(curve));
    // Kept above zero because Stations divides by it.
    if (pitch) _pitch = std::max(pitch->Float(), 0.01f);
    if (Stations().size() < 2) curves.Fail("one of the curves needs points along z");
}

std::vector<float> SectionCurves::Stations() const {
    std::vector<float> knots;
    float first = -Math::Infinity, last = Math::Infinity;
    for (const auto& [name, curve] : _curves) {
        // A curve with fewer than two keys neither adds a station nor limits the range.
        if (curve.Keys().size() < 2) continue;
        for (const Curve::Key& key : curve.Keys()) knots.push_back(key.Time);
        first = std::max(first, curve.Keys().front().Time);
        last = std::min(last, curve.EndTime());
    }
    std::erase_if(knots, [&](float knot) { return knot < first || knot > last; });
    std::ranges::sort(knots);
    constexpr float nearestStations = 0.015f;
    const auto isNear = [](float a, float b) { return b - a < nearestStations; };
    knots.erase(std::ranges::unique(knots, isNear).begin(), knots.end());

    std::vector<float> stations;
    for (std::size_t at = 0; at + 1 < knots.size(); ++at) {
        const float length = knots[at + 1] - knots[at];
        // A gap of 0.5 at a pitch of 0.2 gets ceil(2.5) = 3 steps. The end of a gap is left to the
        // next one, so the last knot is added after the loop.
        const int steps = static_cast<int>(std::ceil(length / _pitch));
        for (int step = 0; step < steps; ++step) stations.push_back(knots[at] + length * step / steps);
    }
    if (!knots.empty()) stations.push_back(knots.back());
    return stations;
}

}  // namespace pipeline
