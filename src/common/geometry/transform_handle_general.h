#pragma once

#include "common/layer.h"
#include "engine/scene/transform.h"

namespace engine {
class SphereCollider;
}

/// Turning, tilting and placing transforms. What takes a speed makes one frame's step, in scaled time; a `rotaSpeed`
/// is in degrees a second. Switching objects on and off is in "components/hierarchy.h".
namespace common::TransformHandleGeneral {

/// A point in the world, or a transform that stands for its position.
struct Target {
    Target(Vector3 point) : Position(point) {}
    template <std::derived_from<Transform> T>
    Target(Weak<T> transform) : Position(transform->Position()) {}

    Vector3 Position;
};

void SmoothLookAt(Weak<Transform> transform, Target target, float speed);
/// The point is first scaled, axis by axis.
void SmoothLookAt(Weak<Transform> transform, Vector3 point, Vector3 multiOffset, float speed);
/// `SmoothLookAt` in every frame for that many seconds.
Routine SmoothLookAtHuman(Weak<Transform> transform, Weak<Transform> target, float time, float speed);

/// Looks straight at it, about all three axes.
void Instant_RotateOnlyY(Weak<Transform> transform, Target target);
void Instant_RotateIgnoreHeight(Weak<Transform> transform, Target target);

void RotateToTargetIgnoreHeight(Weak<Transform> transform, Target target, float rotaSpeed);
void RotateToTargetIgnoreHeight_Local(Weak<Transform> transform, Weak<Transform> parent, Vector3 point,
                                      float rotaSpeed);
/// Turns towards straight up or down.
void RotateToTargetOnlyY(Weak<Transform> transform, Weak<Transform> target, float rotaSpeed);
/// Turns towards the pitch of looking at the point.
void RotateToTargetOnlyY(Weak<Transform> transform, Vector3 point, float rotaSpeed);
void RotateToTargetIgnoreXAxis(Weak<Transform> transform, Vector3 point, float rotaSpeed);
/// Here `rotaSpeed` is the share of the way that is made in a second.
void RotateToTargetIgnoreXAxis_Local(Weak<Transform> transform, Vector3 point, float rotaSpeed);

template <class Transforms>
void SetListTransformLookAtSomething(const Transforms& transforms, Vector3 point) {
    for (const auto& transform : transforms) transform->LookAt(point);
}
/// The angles do not wrap.
void SmoothChangeLocalEulerAngle(Weak<Transform> transform, Vector3 eulerAngleTarget, float speed);

// These move one Euler angle, taken from -180 to 180, towards a goal.
void TiltBodyOnMoveXAndReturn(Weak<Transform> rotaBody, float angle, float tiltSpeed);
void TiltBodyOnMoveYAndReturn(Weak<Transform> rotaBody, float angle, float tiltSpeed);
void TiltBodyOnMoveZAndReturn(Weak<Transform> rotaBody, float angle, float tiltSpeed);
void TiltBodyOnMoveYFixedAngleGlobal(Weak<Transform> rotaBody, float angle, float tiltSpeed);
/// Banks the body into the turn towards the destination; the second form twice as hard.
void TiltBodyOnMoveZ(Weak<Transform> airPlane, Weak<Transform> rotaBody, Vector3 destination, float tiltSpeed,
                     float clampRotaAngle);
void TiltBodyOnMoveZ_buff(Weak<Transform> airPlane, Weak<Transform> rotaBody, Vector3 destination, float tiltSpeed,
                          float clampRotaAngle);

/// On the ground plane; positive when the point lies to the left.
float GetAngleYOfDirAndPoint(Weak<Transform> transform, Vector3 point);
/// The heading from one point to the other.
float GetAngleOfTwoPointY(Vector3 start, Vector3 end);
/// From -180 up to but without 180.
float ConvertAngle180(float angle);

// `dotValue` is the cosine of the widest angle that counts.
bool IsLookAt(Weak<Transform> transform, Vector3 point, float dotValue);
bool IsLookAtIgnoreY(Weak<Transform> transform, Target target, float dotValue);
/// The same, without that angle itself.
bool CheckOppositeIgnoreY(Weak<Transform> transform, Vector3 point, float dotValue);
bool IsOnTheRightOfTransform(Vector3 point, Weak<Transform> root);
bool IsInFrontOf(Weak<Transform> root, Target target);

/// Multiplies the scale, and the offset from the pivot.
void ScaleAround(Weak<Transform> target, Vector3 pivot, Vector3 factor);
inline void ScaleAround(Weak<Transform> target, Vector3 pivot, float factor) {
    ScaleAround(target, pivot, Vector3(factor));
}
inline Vector3 Scale(Vector3 a, Vector3 b) {
    return a * b;
}
/// 0 for a divider of 0.
inline float SafeDivide(float value, float divider) {
    return divider == 0 ? 0 : value / divider;
}
inline Vector3 Div(float a, Vector3 b) {
    return {SafeDivide(a, b.x), SafeDivide(a, b.y), SafeDivide(a, b.z)};
}

/// At random in a square around the target, at that height in the world.
Vector3 GetPosAroundTarget_alt(Vector3 target, float radius, float height);
/// That far from the target, towards the origin.
Vector3 GetPosFromTargetOnALine(Vector3 origin, Vector3 target, float distance);
/// Uses only the collider's radius.
Vector3 GetRandomPointOnSphereCollider(Weak<SphereCollider> collider, Vector3 rootPos);
/// Along its own x axis, and along its z axis.
Vector3 GetPointRelativeToTransform(Weak<Transform> transform, float offset);
Vector3 GetPointRelativeToTransform_Z(Weak<Transform> transform, float offset);

}  // namespace common::TransformHandleGeneral
