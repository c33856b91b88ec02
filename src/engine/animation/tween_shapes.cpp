/*
 * Makes punches, shakes and paths, whose values follow a row of waypoints instead of one straight
 * line. The places of the waypoints are first summed in whatever unit suits, then scaled to run
 * from 0 to 1, so that a track can look up its value by its progress. Jolts are offsets from the
 * start and are laid out when the track is made. A path is laid out when the track begins, as it
 * needs the start value for its first point.
 */
#include <algorithm>
#include <cmath>

#include "engine/animation/tween_track.h"
#include "engine/animation/tweens.h"
#include "engine/core/global.h"
#include "engine/math/random.h"
#include "engine/math/rotation.h"

namespace engine {

namespace {

constexpr int SamplesPerPathSegment = 10;
// Bounds the list of waypoints when vibrato or duration is huge.
constexpr float MostJolts = 1000;

/// Apart from the global generator, so that an effect does not change the numbers that the game draws.
struct ShakeRandom {
    RandomGenerator Generator{1};
};

/// A value at a place along the way, which runs from 0 to 1.
struct Waypoint {
    double Place = 0;
    Vector3 Value;
};

/// `Place` may count in any unit.
void NormaliseWaypoints(std::vector<Waypoint>& waypoints) {
    // Needs at least one waypoint, with the greatest place last. The length is zero when all
    // points of a path coincide; the places then stay 0 instead of becoming NaN.
    const double length = waypoints.back().Place;
    for (Waypoint& waypoint : waypoints) waypoint.Place = length > 0 ? waypoint.Place / length : 0;
}

Vector3 AlongWaypoints(const std::vector<Waypoint>& waypoints, double place, Ease eachLeg) {
    // Finds the first waypoint beyond `place`, so the leg before it has a length above zero and
    // the division below is sound, even where places repeat. With places 0, 0.25 and 1, a place of
    // 0.5 is a third of the way along the second leg. Outside the row, the nearest end is held.
    const auto next = std::ranges::upper_bound(waypoints, place, {}, &Waypoint::Place);
    if (next == waypoints.begin()) return next->Value;
    if (next == waypoints.end()) return waypoints.back().Value;

    const Waypoint& last = next[-1];
    const auto part = static_cast<float>((place - last.Place) / (next->Place - last.Place));
    return Lerp(last.Value, next->Value, Eased(eachLeg, part));
}

/// Leaves the start by a row of offsets and comes back to it.
class JoltTrack : public ValueTrack {
public:
    /// `offsetOf(index, left)` gives each jolt, where `left` falls from 1 towards 0.
    template <class OffsetOf>
    JoltTrack(TweenProperty property, float seconds, int vibrato, bool slowsDown, OffsetOf offsetOf)
        : ValueTrack(std::move(property), 0, seconds) {
        // Each leg is eased by itself in `ValueAt`, so the track as a whole runs evenly.
        Easing = Ease::Linear;
        // `vibrato` counts legs per second: 10 over half a second gives 5. Two is the least that
        // can go out and come back. Clamping before the cast keeps a huge product within the range
        // of an int.
        const int legs = static_cast<int>(std::clamp(static_cast<float>(vibrato * CycleSeconds), 2.0f, MostJolts));
        for (int leg = 0; leg < legs; ++leg) {
            const float left = 1 - static_cast<float>(leg) / static_cast<float>(legs);
            // When slowing down, each leg is one unit longer than the last: four legs end at 1, 3,
            // 6 and 10, which become 0.1, 0.3, 0.6 and 1. The last offset is zero, so the value
            // finishes where it started.
            _offsets.push_back({.Place = _offsets.back().Place + (slowsDown ? leg + 1 : 1),
                                .Value = leg == legs - 1 ? Vectors::Zero : offsetOf(leg, left)});
        }
        NormaliseWaypoints(_offsets);
    }

private:
    TweenValue ValueAt(double progress) const override {
        return _start + AlongWaypoints(_offsets, progress, Ease::OutQuad);
    }

    std::vector<Waypoint> _offsets{Waypoint()};
};

class PathTrack : public ValueTrack {
public:
    PathTrack(TweenProperty property, std::vector<Vector3> points, float seconds, PathShape shape)
        : ValueTrack(std::move(property), 0, seconds), _points(std::move(points)), _shape(shape) {}

private:
    void Begin() override {
        ValueTrack::Begin();
        const auto start = _start.As<Vector3>();
        if (IsRelative) {
            // Each point is an offset from the start, not from the point before it. The track
            // begins once, so a restart does not add the start again.
            for (Vector3& point : _points) point += start;
        }
        // A path that already names its start gets no second copy. With no points at all, the
        // start alone remains and the value stays there.
        if (_points.empty() || !Approximately(_points.front(), start)) _points.insert(_points.begin(), start);

        const int samples = _shape == PathShape::Smooth ? SamplesPerPathSegment : 1;
        _waypoints = {{.Value = start}};
        for (int segment = 0; segment + 1 < std::ssize(_points); ++segment) {
            for (int sample = 1; sample <= samples; ++sample) {
                // The last sample takes the given point itself, so the path passes through it
                // without rounding.
                const Vector3 point = sample == samples ? _points[segment + 1]
                                                        : CurvedPoint(segment, static_cast<float>(sample) / samples);
                // Places grow by the distance covered, which keeps the speed even: points at 0, 1
                // and 4 on a line get places 0, 0.25 and 1.
                _waypoints.push_back({_waypoints.back().Place + Distance(_waypoints.back().Value, point), point});
            }
        }
        NormaliseWaypoints(_waypoints);
    }

    Vector3 CurvedPoint(int segment, float part) const {
        const auto at = [&](int index) { return _points[std::clamp<int>(index, 0, std::ssize(_points) - 1)]; };
        // The slope at a point is half the way between its neighbours: for 0, 2 and 6 it is 3 in
        // the middle. At the ends the index is clamped, so the end point stands in for the missing
        // neighbour.
        const auto slopeAt = [&](int index) { return (at(index + 1) - at(index - 1)) / 2.0f; };
        return Hermite(at(segment), slopeAt(segment), at(segment + 1), slopeAt(segment + 1), part);
    }

    TweenValue ValueAt(double progress) const override { return AlongWaypoints(_waypoints, progress, Ease::Linear); }

    std::vector<Vector3> _points;
    PathShape _shape;
    std::vector<Waypoint> _waypoints;
};

}  // namespace

Tween Tweens::Punch(TweenProperty property, Vector3 by, float seconds, PunchStyle style) {
    // With four legs and an elasticity of 0.5, the offsets are 1, -0.375 and 0.5 times `by`, then
    // zero.
    const auto offsetOf = [&](int swing, float left) {
        return by * left * (swing % 2 == 0 ? 1 : -Math::Clamp01(style.Elasticity));
    };
    return StartTrack(std::make_shared<JoltTrack>(std::move(property), seconds, style.Vibrato, true, offsetOf));
}

Tween Tweens::Shake(TweenProperty property, Vector3 strength, float seconds, ShakeStyle style) {
    auto& random = Global<ShakeRandom>().Generator;
    float heading = random.Range(0.0f, 360.0f);
    const auto offsetOf = [&](int, float left) {
        // Half a turn plus a random part sends each jolt roughly opposite to the one before. With
        // no randomness, they go back and forth on one line.
        heading += 180 + random.Range(-style.Randomness, style.Randomness);
        const Quaternion turn = Euler(0, random.Range(-style.Randomness, style.Randomness), heading);
        return turn * Vectors::Right * strength * (style.FadesOut ? left : 1);
    };
    return StartTrack(
        std::make_shared<JoltTrack>(std::move(property), seconds, style.Vibrato, style.FadesOut, offsetOf));
}

Tween Tweens::Path(TweenProperty property, std::vector<Vector3> points, float seconds, PathShape shape) {
    return StartTrack(std::make_shared<PathTrack>(std::move(property), std::move(points), seconds, shape));
}

}  // namespace engine
