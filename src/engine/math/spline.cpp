/*
 * Lays a smooth path through points and finds places on it by distance travelled. The constructor
 * drops repeated points, works out a direction at each one, then walks the path in small steps to
 * fill parallel tables of positions and distances. `AtDistance` searches the distances for a step
 * and lets `AtStep` compute the exact sample. `Project` finds the nearest chord between the
 * positions and passes its distance to `AtDistance`.
 */
#include "engine/math/spline.h"

#include <algorithm>
#include <utility>

#include <fmt/core.h>

#include "engine/core/node.h"
#include "engine/math/curve.h"

namespace engine {

namespace {

// More steps make distances more accurate, but lengthen the tables and the walk in `Project`.
constexpr int StepsPerSpan = 32;

/// The derivative of `Hermite`.
Vector3 HermiteVelocity(Vector3 from, Vector3 fromSlope, Vector3 to, Vector3 toSlope, float t) {
    // At `t` 0 this is `fromSlope`, at 1 it is `toSlope`.
    return (to - from) * (6 * t * (1 - t)) + fromSlope * ((1 - t) * (1 - 3 * t)) + toSlope * (t * (3 * t - 2));
}

}  // namespace

Spline::Spline(std::vector<Vector3> points, bool closed) : _points(std::move(points)), _closed(closed) {
    const auto same = [](Vector3 a, Vector3 b) { return Approximately(a, b); };
    // A repeated point would make a span without length or direction. Indices therefore count the
    // points that are kept, not those passed in.
    _points.erase(std::unique(_points.begin(), _points.end(), same), _points.end());
    // The closing span already leads back to the first point, so a last point equal to it is
    // dropped as well.
    if (_closed && !IsEmpty() && same(_points.front(), _points.back())) _points.pop_back();
    if (IsEmpty()) return;

    const int count = static_cast<int>(_points.size());
    // Must be complete before the loop below, because `AtStep` reads the directions at both ends
    // of a span.
    for (int index = 0; index < count; ++index) _directions.push_back(DirectionAtPoint(index));

    // Closing adds a span: four points give 128 steps when closed and 96 when open. The tables
    // hold one entry more, for the start.
    const int steps = (_closed ? count : count - 1) * StepsPerSpan;
    // A double, so that rounding does not build up over many short chords.
    double distance = 0;
    for (int step = 0; step <= steps; ++step) {
        const auto position = AtStep(static_cast<float>(step)).Position;
        if (step > 0) distance += Distance(_positions.back(), position);
        _positions.push_back(position);
        _distances.push_back(static_cast<float>(distance));
    }
}

float Spline::DistanceOfPoint(int index) const {
    if (index < 0 || index >= std::ssize(_points)) ThrowBadIndex(index, _points.size());
    // Points fall on whole spans, so point 2 is at entry 64.
    return IsEmpty() ? 0 : _distances[static_cast<std::size_t>(index) * StepsPerSpan];
}

Spline::Sample Spline::AtDistance(float distance) const {
    // A single point has a position but no path to sample.
    if (IsEmpty()) return {.Position = _points.empty() ? Vectors::Zero : _points[0]};

    // Infinity goes to the end; minus infinity and NaN go to the start.
    if (!std::isfinite(distance)) distance = distance > 0 ? Length() : 0;
    distance = _closed ? Math::Repeat(distance, Length()) : Math::Clamp(distance, 0, Length());
    // Leaving the first and last entries out of the search gives `next` a valid entry on both
    // sides, even at either end of the path.
    const auto next = std::upper_bound(_distances.begin() + 1, _distances.end() - 1, distance);
    const auto step = static_cast<float>(next - _distances.begin() - 1);
    // Between entries 10 and 12, a distance of 11 adds half a step.
    auto sample = AtStep(step + Math::InverseLerp(*(next - 1), *next, distance));
    sample.Distance = distance;
    return sample;
}

Spline::Sample Spline::Project(Vector3 position) const {
    float nearest = Math::Infinity;
    float distance = 0;
    for (std::size_t step = 1; step < _positions.size(); ++step) {
        const auto start = _positions[step - 1];
        const auto chord = _positions[step] - start;
        // The nearest place on the chord, as a fraction of it. For a chord of length 4 along x and
        // a position 1 along it, that is 4 / 16 = 0.25, however far off to the side.
        const float t = Math::InverseLerp(0, SqrLength(chord), Dot(position - start, chord));
        const float gap = SqrLength(start + chord * t - position);
        // Of equally near chords the first one wins.
        if (gap >= nearest) continue;

        nearest = gap;
        distance = Math::Lerp(_distances[step - 1], _distances[step], t);
    }
    return AtDistance(distance);
}

Vector3 Spline::DirectionAtPoint(int index) const {
    const int count = static_cast<int>(_points.size());
    // A closed path wraps round, so -1 is the last point. An open one repeats its end point, which
    // leaves one side zero there.
    const auto pointAt = [&](int at) { return _points[_closed ? (at + count) % count : std::clamp(at, 0, count - 1)]; };
    const auto in = pointAt(index) - pointAt(index - 1);
    const auto out = pointAt(index + 1) - pointAt(index);
    // At an open end, the sum is the one side that exists.
    if (in == Vectors::Zero || out == Vectors::Zero) return Normalized(in + out);

    // The shorter side weighs more, as on the circle through the three points.
    return Normalized(Normalized(in) * engine::Length(out) + Normalized(out) * engine::Length(in));
}

Spline::Sample Spline::AtStep(float step) const {
    const auto count = _points.size();
    // The final step belongs to the end of the last span: with three open points, step 64 gives
    // span 1 at `t` 1. Needs at least two points when open.
    const auto from = std::min(static_cast<std::size_t>(step / StepsPerSpan), count - (_closed ? 1 : 2));
    const auto to = (from + 1) % count;
    const float t = step / StepsPerSpan - static_cast<float>(from);

    // Slopes as long as the span keep the speed nearly even, and a short span from overshooting beside a long one.
    const float span = Distance(_points[from], _points[to]);
    const auto fromSlope = _directions[from] * span;
    const auto toSlope = _directions[to] * span;

    Sample sample{.Position = Hermite(_points[from], fromSlope, _points[to], toSlope, t),
                  .Forward = Normalized(HermiteVelocity(_points[from], fromSlope, _points[to], toSlope, t))};
    // The velocity vanishes at a point where the path turns straight back, so the chord stands in.
    if (sample.Forward == Vectors::Zero) sample.Forward = Normalized(_points[to] - _points[from]);
    sample.Up = Normalized(ProjectOnPlane(Vectors::Up, sample.Forward));
    // On a vertical stretch nothing of the upward direction is left to project.
    if (sample.Up == Vectors::Zero) sample.Up = AnyPerpendicular(sample.Forward);
    return sample;
}

void ReadContent(const Node& node, Spline& value) {
    bool closed = false;
    if (node.IsMap()) {
        for (const auto& member : node.Members()) {
            if (member.Key() == "closed") {
                closed = member.Bool();
            } else if (member.Key() != "points") {
                // A misspelt field is reported instead of being ignored.
                member.Fail(fmt::format("a spline has no field '{}'", member.Key()));
            }
        }
    }
    std::vector<Vector3> points;
    // A plain list holds the points of an open spline.
    for (const auto& item : (node.IsMap() ? node.At("points") : node).Items()) {
        if (!item.IsList()) item.Fail("expected a point: [x, y, z]");
        ReadContent(item, points.emplace_back());
    }
    value = Spline(std::move(points), closed);
}

}  // namespace engine
