#pragma once

#include "common/geometry/transform_handle_general.h"
#include "data/layer.h"
#include "engine/scene/transform.h"

// Ranges, headings and lines. Angles are in degrees about the vertical axis, from z towards x.
namespace data::TUtilitis {

/// From one range to another; 0 when the first is empty.
float CalculatorRaito(float value, float inMin, float inMax, float outMin, float outMax);
/// The same, without leaving the range.
float CalculatorRaitoCamp(float value, float inMin, float inMax, float outMin, float outMax);
/// Wraps round: one step past an end is the other end. The bounds may come in either order.
int ClampInfinity(int value, int vMin, int vMax);
float StepToEnd(float current, float end, float step);

using TransformHandleGeneral::ConvertAngle180;

Vector3 GetPosWithAngleAnDistanceGolbal(Vector3 center, float angle, float distance, float high);
/// At `distance` from `root` in the direction of `target`, turned by `offerAngle`.
Vector3 GetPosBetween2Point(Vector3 root, Vector3 target, float distance, float high, float offerAngle = 0);

// A line runs through the transform, forwards unless the name says otherwise.
Vector3 GetNearestPointOnLine(const Transform& line, Vector3 point);
Vector3 GetNearestPointOnLineRight(const Transform& line, Vector3 point);
/// Of the two at that distance from `point`, the one nearer to the transform. Out of reach, the nearest point.
Vector3 GetPosOnLineWithDistance(const Transform& line, Vector3 point, float distance);
/// Of two whole lines. Throws `ArgumentError` when they are parallel.
Vector2 FindIntersection(Vector2 start1, Vector2 end1, Vector2 start2, Vector2 end2);

/// The normal of the showroom's floor below the point; straight up when there is none.
Vector3 GetUpwardFromPoint(Vector3 point);

}  // namespace data::TUtilitis
