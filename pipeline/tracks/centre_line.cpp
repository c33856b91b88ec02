/*
 * Builds a closed lap from its written corners and answers questions about places along it.
 * Corners become straights and arcs, which are spaced evenly, eased and raised to the written
 * heights. The constructor then stores a frame for each sample, along with running distances that
 * have one entry more, for the way back to the start. `At` interpolates between these frames, and
 * the curvature is worked out from it; the other queries go through the samples themselves.
 */
#include "pipeline/tracks/centre_line.h"

#include <algorithm>
#include <cmath>

#include "engine/math/spline.h"
#include "pipeline/tracks/recipe_values.h"

namespace pipeline {
namespace {

/// Each pass averages neighbours. Together they ease a bend in over some thirty metres, and round off crests.
constexpr int BendEasingPasses = 40;
constexpr int CrestEasingPasses = 400;

/// The outline of the lap from above: straights that meet in arcs.
class Outline {
public:
    explicit Outline(const Node& corners) {
        const auto& items = corners.Items();
        if (items.size() < 3) corners.Fail("a lap needs three corners or more");
        const auto placeOf = [&](std::size_t index) {
            // A corner is written as x, z and radius. After the last one the lap heads back to the
            // origin, where it starts.
            return index < items.size() ? Vector2(ValueOf<Vector3>(items[index])) : Vector2();
        };
        if (placeOf(0).x != 0 || placeOf(0).y <= 0 || placeOf(items.size() - 1).x != 0) {
            corners.Fail("the start is a straight along z: the first and the last corner have x = 0");
        }
        for (std::size_t index = 0; index < items.size(); ++index) {
            AddBend(items[index], placeOf(index + 1));
        }
        AddStraight({});
        // The last straight ends on the origin, which is already the first point; in a ring it
        // would count twice.
        Points.pop_back();
    }

    std::vector<Vector3> Points{Vectors::Zero};

private:
    Vector2 End() const { return {Points.back().x, Points.back().z}; }
    void Add(Vector2 point) { Points.emplace_back(point.x, 0, point.y); }

    void AddStraight(Vector2 to) {
        const Vector2 from = End();
        // Rounded up, so that gaps are never wider than `SampleDistance`. No distance gives no
        // steps, and so no division by zero.
        const int steps = Math::CeilToInt(Distance(from, to) / CentreLine::SampleDistance);
        for (int step = 1; step <= steps; ++step) Add(Lerp(from, to, static_cast<float>(step) / steps));
    }

    void AddBend(const Node& corner, Vector2 next) {
        const auto written = ValueOf<Vector3>(corner);
        const Vector2 apex(written);
        const float radius = written.z;
        const Vector2 in = Normalized(apex - End());
        const float turn = SignedAngle(in, next - apex) * Math::Deg2Rad;
        // How far before and after the apex the arc touches the straights: a right angle with
        // radius 20 takes 20 metres of each.
        const float reach = radius * std::tan(std::abs(turn) / 2);
        // `End()` is where the previous bend stopped, so two bends cannot claim the same piece of
        // a straight.
        if (radius <= 0 || reach > Distance(End(), apex) || reach > Distance(apex, next)) {
            corner.Fail("a bend of this radius does not fit between its neighbours");
        }

        const Vector2 start = apex - in * reach;
        const Vector2 inwards = Vector2(-in.y, in.x) * Math::Sign(turn);
        AddStraight(start);
        const int steps = Math::CeilToInt(radius * std::abs(turn) / CentreLine::SampleDistance);
        for (int step = 1; step <= steps; ++step) {
            const float angle = std::abs(turn) * step / steps;
            // Follows a circle whose centre lies one radius inwards from `start`, so the arc
            // leaves the straight without a kink.
            Add(start + (in * std::sin(angle) + inwards * (1 - std::cos(angle))) * radius);
        }
    }
};

template <class T>
void EaseRing(std::vector<T>& ring, int passes) {
    const std::size_t count = ring.size();
    for (int pass = 0; pass < passes; ++pass) {
        // Each pass reads from a copy; otherwise a value would mix with a neighbour already eased
        // in the same pass. A lone 4 among zeros becomes 1, 2, 1.
        const std::vector<T> before = ring;
        for (std::size_t index = 0; index < count; ++index) {
            ring[index] =
                (before[(index + count - 1) % count] + before[index] * 2.0f + before[(index + 1) % count]) / 4.0f;
        }
    }
}

std::vector<Vector3> EvenlySpaced(std::vector<Vector3> points) {
    const Spline spline(std::move(points), true);
    // Rounding to a whole count stretches the gaps slightly, so that the one from the last point
    // back to the first is like the others.
    const int count = Math::RoundToInt(spline.Length() / CentreLine::SampleDistance);
    std::vector<Vector3> spaced;
    for (int index = 0; index < count; ++index)
        spaced.push_back(spline.AtFraction(static_cast<float>(index) / count).Position);
    return spaced;
}

/// The written heights are spread evenly over the lap.
void Raise(std::vector<Vector3>& points, const std::vector<Node>& written) {
    if (written.empty()) return;

    std::vector<float> heights;
    for (std::size_t index = 0; index < points.size(); ++index) {
        // With 4 heights and 1000 points, point 125 lies at 0.5, midway between the first two
        // heights, and point 875 at 3.5, midway between the last and the first.
        const float place = static_cast<float>(index * written.size()) / points.size();
        const auto before = static_cast<std::size_t>(place);
        heights.push_back(
            Math::Lerp(written[before].Float(), written[(before + 1) % written.size()].Float(), place - before));
    }
    EaseRing(heights, CrestEasingPasses);
    for (std::size_t index = 0; index < points.size(); ++index) points[index].y = heights[index];
}

Vector3 Level(Vector3 vector) {
    return {vector.x, 0, vector.z};
}

}  // namespace

CentreLine::CentreLine(const Node& track) {
    std::vector<Vector3> points = EvenlySpaced(Outline(track.At("corners")).Points);
    // Eases the bends while the lap is still flat; the heights get their own easing in `Raise`.
    EaseRing(points, BendEasingPasses);
    if (const Node* const heights = track.Find("heights")) Raise(points, heights->Items());

    const std::size_t count = points.size();
    _distances.push_back(0);
    for (std::size_t index = 0; index < count; ++index) {
        const Vector3 next = points[(index + 1) % count];
        // Taken from the neighbours on both sides, so the direction changes smoothly through a
        // bend.
        const Vector3 forward = Normalized(next - points[(index + count - 1) % count]);
        // Up leans with the slope but never to the side, so the road has no banking.
        _samples.push_back({points[index], forward, Normalized(ProjectOnPlane(Vectors::Up, forward))});
        // Measured anew, because easing and heights have changed the gaps between points.
        _distances.push_back(_distances.back() + Distance(points[index], next));
    }
}

CentreLine::Frame CentreLine::At(float distance) const {
    distance = Math::Repeat(distance, Length());
    // The first distance is 0, so `next` is at least 1. Leaving the last entry out of the search
    // keeps it at the number of samples or below; at that number `Sample` has to come round to the
    // first one.
    const int next =
        static_cast<int>(std::upper_bound(_distances.begin(), _distances.end() - 1, distance) - _distances.begin());
    const float t = Math::InverseLerp(_distances[next - 1], _distances[next], distance);
    const Frame& from = Sample(next - 1);
    const Frame& to = Sample(next);
    // Mixing two directions shortens them, hence the normalising.
    return {Lerp(from.Position, to.Position, t), Normalized(Lerp(from.Forward, to.Forward, t)),
            Normalized(Lerp(from.Up, to.Up, t))};
}

float CentreLine::CurvatureAt(float distance) const {
    constexpr float Span = 10;
    // Slopes are flattened out first, so a crest does not count as a bend. On an arc of radius 50
    // the direction turns 0.4 radians over the 20 metres, which gives 0.02, or 1 / 50.
    const float turn = SignedAngle(Level(At(distance - Span).Forward), Level(At(distance + Span).Forward), Vectors::Up);
    return turn * Math::Deg2Rad / (2 * Span);
}

CentreLine::Nearest CentreLine::NearestTo(Vector3 position) const {
    // Goes through all samples and ignores height. The result refers to the nearest sample, not to
    // a place between two.
    const Frame& nearest = *std::ranges::min_element(
        _samples, {}, [position](const Frame& sample) { return SqrLength(Level(position - sample.Position)); });
    const Vector3 away = Level(position - nearest.Position);
    // The offset is positive on the right of the line and negative on the left.
    return {engine::Length(away) * Math::Sign(Dot(away, nearest.Right())), nearest.Position.y};
}

bool CentreLine::TurnsRight() const {
    float area = 0;
    // Sums up twice the signed area seen from above. A unit square driven along z first and then
    // towards x gives 0 + 1 + 1 + 0 = 2, and so turns right.
    for (int index = 0; index < Count(); ++index) area += Cross(Sample(index).Position, Sample(index + 1).Position).y;
    return area > 0;
}

}  // namespace pipeline
