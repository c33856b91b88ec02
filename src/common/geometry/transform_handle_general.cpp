/*
 * Turns, tilts and places transforms. The turning and tilting functions build a goal from a
 * direction or an angle, then either take it at once or make one step towards it, sized by the
 * frame's time. The helpers in the unnamed namespace hold the shared steps: the direction to the
 * target, the guard against a direction of no length, the turn itself and the tilt of one Euler
 * angle. Nothing is remembered between calls, so a step has to be repeated frame by frame until
 * the goal is reached.
 */
#include "common/geometry/transform_handle_general.h"

#include "common/math/math_kit.h"
#include "engine/core/frame_time.h"
#include "engine/math/random.h"
#include "engine/math/rotation.h"
#include "engine/physics/collider.h"

namespace common::TransformHandleGeneral {
namespace {

Vector3 Towards(Weak<Transform> transform, Target target) {
    return target.Position - transform->Position();
}

Vector3 FlatTowards(Weak<Transform> transform, Target target) {
    return MathKit::WithY(Towards(transform, target), 0);
}

// The cosine of the angle between forward and `direction`: 1 straight ahead, 0 at the side, -1
// behind.
float Facing(Weak<Transform> transform, Vector3 direction) {
    return Dot(transform->Forward(), Normalized(direction));
}

// The step is limited in degrees, so the turn runs at an even speed: with a `rotaSpeed` of 90 and
// a frame of 0.02 s it is at most 1.8 degrees.
void TurnTo(Weak<Transform> transform, Quaternion goal, float rotaSpeed) {
    transform->SetRotation(RotateTowards(transform->Rotation(), goal, Time::Delta() * rotaSpeed));
}

// A direction of no length has no heading, so a transform that stands on its target keeps its
// rotation.
void TurnAlong(Weak<Transform> transform, Vector3 direction, float rotaSpeed) {
    if (!Approximately(direction, Vectors::Zero)) TurnTo(transform, LookRotation(direction), rotaSpeed);
}

// The angle is made signed before blending, so that a tilt crosses zero the short way. From 350
// towards 10 with a share of 0.1, it starts at -10 and gives -8; unsigned, it would sink from 350
// through 180.
Vector3 Tilted(Vector3 angles, int axis, float goal, float tiltSpeed) {
    angles[axis] = Math::Lerp(ConvertAngle180(angles[axis]), goal, Time::Delta() * tiltSpeed);
    return angles;
}

void TiltLocally(Weak<Transform> body, int axis, float goal, float tiltSpeed) {
    body->SetLocalEulerAngles(Tilted(body->LocalEulerAngles(), axis, goal, tiltSpeed));
}

}  // namespace

// Each call covers a share of what is left, so the turn slows down near the goal. At a speed of 5
// and a frame of 0.02 s the share is 0.1.
void SmoothLookAt(Weak<Transform> transform, Target target, float speed) {
    transform->SetRotation(
        Lerp(transform->Rotation(), LookRotation(Towards(transform, target)), Time::Delta() * speed));
}

void SmoothLookAt(Weak<Transform> transform, Vector3 point, Vector3 multiOffset, float speed) {
    SmoothLookAt(transform, point * multiOffset, speed);
}

Routine SmoothLookAtHuman(Weak<Transform> transform, Weak<Transform> target, float time, float speed) {
    // The test comes before the first step and includes the end, so a `time` of 0 still gives one
    // step. The target's position is read anew in each round, which lets the turn follow a moving
    // target.
    for (float timer = 0; timer <= time; timer += Time::Delta()) {
        SmoothLookAt(transform, target, speed);
        co_await NextFrame();
    }
}

void Instant_RotateOnlyY(Weak<Transform> transform, Target target) {
    transform->SetRotation(LookRotation(Towards(transform, target)));
}

// Pitch and roll are set to 0, whatever they were before.
void Instant_RotateIgnoreHeight(Weak<Transform> transform, Target target) {
    transform->SetRotation(Euler(0, GetAngleOfTwoPointY(transform->Position(), target.Position), 0));
}

void RotateToTargetIgnoreHeight(Weak<Transform> transform, Target target, float rotaSpeed) {
    TurnAlong(transform, FlatTowards(transform, target), rotaSpeed);
}

void RotateToTargetIgnoreHeight_Local(Weak<Transform> transform, Weak<Transform> parent, Vector3 point,
                                      float rotaSpeed) {
    const Vector3 direction = FlatTowards(transform, point);
    if (Approximately(direction, Vectors::Zero)) return;

    // `LookRotation` gives a rotation in the world. The inverse of the parent's rotation, on the
    // left, brings it into the parent's space, where the local rotation is measured.
    const Quaternion goal = Inverse(parent->Rotation()) * LookRotation(direction, transform->Up());
    transform->SetLocalRotation(RotateTowards(transform->LocalRotation(), goal, Time::Delta() * rotaSpeed));
}

void RotateToTargetOnlyY(Weak<Transform> transform, Weak<Transform> target, float rotaSpeed) {
    // The product keeps only the difference in height, so at equal heights there is no turn.
    TurnAlong(transform, Towards(transform, target) * Vectors::Up, rotaSpeed);
}

void RotateToTargetOnlyY(Weak<Transform> transform, Vector3 point, float rotaSpeed) {
    const Quaternion look = LookRotation(Towards(transform, point));
    // For a look with yaw a and pitch b, w is cos(a/2) * cos(b/2) and x is cos(a/2) * sin(b/2).
    // Their ratio depends on the pitch alone, so dropping y and z drops the yaw.
    TurnTo(transform, Quaternion(look.w, look.x, 0, 0), rotaSpeed);
}

void RotateToTargetIgnoreXAxis(Weak<Transform> transform, Vector3 point, float rotaSpeed) {
    TurnAlong(transform, MathKit::WithX(Towards(transform, point), 0), rotaSpeed);
}

void RotateToTargetIgnoreXAxis_Local(Weak<Transform> transform, Vector3 point, float rotaSpeed) {
    const Vector3 away = transform->Position() - point;
    const Quaternion goal = Euler(std::atan2(away.y, away.z) * Math::Rad2Deg, 0, 0);
    transform->SetLocalRotation(Slerp(transform->LocalRotation(), goal, Time::Delta() * rotaSpeed));
}

void SmoothChangeLocalEulerAngle(Weak<Transform> transform, Vector3 eulerAngleTarget, float speed) {
    transform->SetLocalEulerAngles(Lerp(transform->LocalEulerAngles(), eulerAngleTarget, Time::Delta() * speed));
}

void TiltBodyOnMoveXAndReturn(Weak<Transform> rotaBody, float angle, float tiltSpeed) {
    TiltLocally(rotaBody, 0, angle, tiltSpeed);
}

void TiltBodyOnMoveYAndReturn(Weak<Transform> rotaBody, float angle, float tiltSpeed) {
    TiltLocally(rotaBody, 1, angle, tiltSpeed);
}

void TiltBodyOnMoveZAndReturn(Weak<Transform> rotaBody, float angle, float tiltSpeed) {
    TiltLocally(rotaBody, 2, angle, tiltSpeed);
}

void TiltBodyOnMoveYFixedAngleGlobal(Weak<Transform> rotaBody, float angle, float tiltSpeed) {
    rotaBody->SetEulerAngles(Tilted(rotaBody->EulerAngles(), 1, angle, tiltSpeed));
}

void TiltBodyOnMoveZ(Weak<Transform> airPlane, Weak<Transform> rotaBody, Vector3 destination, float tiltSpeed,
                     float clampRotaAngle) {
    // A destination 40 degrees to the right gives -40, and with a `clampRotaAngle` of 30 the goal
    // is -30. The limit must not be negative, since it serves as both ends of the range.
    const float turn = GetAngleYOfDirAndPoint(airPlane, destination);
    TiltBodyOnMoveZAndReturn(rotaBody, Math::Clamp(turn, -clampRotaAngle, clampRotaAngle), tiltSpeed);
}

void TiltBodyOnMoveZ_buff(Weak<Transform> airPlane, Weak<Transform> rotaBody, Vector3 destination, float tiltSpeed,
                          float clampRotaAngle) {
    // Doubled before the clamp, so the limit stays the same but is reached at half the turn: with
    // a limit of 30, at 15 degrees.
    const float turn = 2 * GetAngleYOfDirAndPoint(airPlane, destination);
    TiltBodyOnMoveZAndReturn(rotaBody, Math::Clamp(turn, -clampRotaAngle, clampRotaAngle), tiltSpeed);
}

float GetAngleYOfDirAndPoint(Weak<Transform> transform, Vector3 point) {
    // `Forward` is a direction and not a place, so its heading is measured from zero. Facing +z
    // gives 0, a point towards +x lies at 90, and the result is -90.
    const float heading = GetAngleOfTwoPointY(Vectors::Zero, transform->Forward());
    return -Math::DeltaAngle(heading, GetAngleOfTwoPointY(transform->Position(), point));
}

// With x as the first argument, 0 is +z and 90 is +x, which is how a rotation about the y axis
// counts. Height plays no part.
float GetAngleOfTwoPointY(Vector3 start, Vector3 end) {
    return std::atan2(end.x - start.x, end.z - start.z) * Math::Rad2Deg;
}

// 190 becomes -170. The minus sign also decides the border: 180 comes out as -180.
float ConvertAngle180(float angle) {
    return -Math::DeltaAngle(angle, 0);
}

bool IsLookAt(Weak<Transform> transform, Vector3 point, float dotValue) {
    return dotValue <= Facing(transform, Towards(transform, point));
}

// Only the direction is flattened, not `Forward`. A transform pitched by 60 degrees therefore gets
// 0.5 at best, and a higher `dotValue` can't be met.
bool IsLookAtIgnoreY(Weak<Transform> transform, Target target, float dotValue) {
    return dotValue <= Facing(transform, FlatTowards(transform, target));
}

bool CheckOppositeIgnoreY(Weak<Transform> transform, Vector3 point, float dotValue) {
    return dotValue < Facing(transform, FlatTowards(transform, point));
}

bool IsOnTheRightOfTransform(Vector3 point, Weak<Transform> root) {
    return Dot(root->Right(), Towards(root, point)) > 0;
}

bool IsInFrontOf(Weak<Transform> root, Target target) {
    return Dot(root->Forward(), Towards(root, target)) > 0;
}

// The offset is scaled along the world's axes but the scale along the transform's own, so an
// uneven factor fits both only while these axes agree.
void ScaleAround(Weak<Transform> target, Vector3 pivot, Vector3 factor) {
    target->SetPosition(pivot + (target->Position() - pivot) * factor);
    target->SetLocalScale(target->LocalScale() * factor);
}

Vector3 GetPosAroundTarget_alt(Vector3 target, float radius, float height) {
    return {target.x + Random::Range(-radius, radius), height, target.z + Random::Range(-radius, radius)};
}

// From origin 0 to target 10, a distance of 3 gives 7; a distance beyond 10 lands past the origin.
Vector3 GetPosFromTargetOnALine(Vector3 origin, Vector3 target, float distance) {
    return target + Normalized(origin - target) * distance;
}

Vector3 GetRandomPointOnSphereCollider(Weak<SphereCollider> collider, Vector3 rootPos) {
    const float around = Random::Range(0.0f, 2 * Math::Pi);
    // The angle is drawn evenly, not the area, so points gather towards the two poles on the z
    // axis.
    const float fromPole = Random::Range(0.0f, Math::Pi);
    const float ring = std::sin(fromPole);
    return rootPos + collider->Radius() * Vector3(std::cos(around) * ring, std::sin(around) * ring, std::cos(fromPole));
}

Vector3 GetPointRelativeToTransform(Weak<Transform> transform, float offset) {
    return transform->TransformPoint({offset, 0, 0});
}

Vector3 GetPointRelativeToTransform_Z(Weak<Transform> transform, float offset) {
    return transform->TransformPoint({0, 0, offset});
}

}  // namespace common::TransformHandleGeneral
