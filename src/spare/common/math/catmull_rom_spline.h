#pragma once

#include <algorithm>

#include "common/layer.h"
#include "engine/core/list.h"
#include "engine/math/vector.h"

/// Smooths a line of 2D or 3D points with a uniform Catmull-Rom spline.
namespace common::CatmullRomSpline {

/// The segment from `p1`, at 0, to `p2`, at 1.
template <class Point>
Point CatmullRom(Point p0, Point p1, Point p2, Point p3, float t) {
    const float t2 = t * t;
    const float t3 = t2 * t;
    return p0 * (-0.5f * t + t2 - 0.5f * t3) + p1 * (1 - 2.5f * t2 + 1.5f * t3) + p2 * (0.5f * t + 2 * t2 - 1.5f * t3) +
           p3 * (0.5f * t3 - 0.5f * t2);
}

/// Appends the samples of every segment, counted from `firstSample`.
template <class Point>
void AddSamples(List<Point>& smooth, const List<Point>& points, int samplesPerSegment, int firstSample) {
    const auto at = [&](int index) { return points[std::clamp(index, 0, points.Count() - 1)]; };
    for (int segment = 0; segment + 1 < points.Count(); ++segment) {
        for (int sample = firstSample; sample < firstSample + samplesPerSegment; ++sample) {
            const float t = static_cast<float>(sample) / static_cast<float>(samplesPerSegment);
            smooth.Add(CatmullRom(at(segment - 1), at(segment), at(segment + 1), at(segment + 2), t));
        }
    }
}

/// With fewer than three points, the very list that was given.
template <class Point>
List<Point> GenerateSmoothPointsOpen(const List<Point>& points, int samplesPerSegment) {
    if (points.Count() < 3) return points.IsNull() ? List<Point>::New() : points;

    List<Point> smooth{points.First()};
    AddSamples(smooth, points, samplesPerSegment, 1);
    return smooth;
}

/// Needs a point. It does not join the ends: a loop repeats its first point.
template <class Point>
List<Point> GenerateSmoothPointsClose(const List<Point>& points, int samplesPerSegment) {
    List<Point> smooth;
    AddSamples(smooth, points, samplesPerSegment, 0);
    smooth.Add(points.Last());
    return smooth;
}

}  // namespace common::CatmullRomSpline
