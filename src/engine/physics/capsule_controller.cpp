/*
 * Moves a figure in two phases: the horizontal way is cut into short steps, each followed by
 * pushes out of the walls it has entered, and then a ray downwards sets the height. Both phases
 * work on a local copy of the feet's position, which goes to the transform at the end. The
 * velocity is measured from where the feet ended up, so walls and steps show in it.
 */
#include "engine/physics/capsule_controller.h"

#include <algorithm>
#include <cmath>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/core/global.h"
#include "engine/math/rotation.h"
#include "engine/physics/physics.h"
#include "engine/physics/world/physics_world.h"
#include "engine/physics/world/shape_tests.h"

namespace engine {

DESCRIBE(CapsuleController, FIELD(Radius), FIELD(Height), FIELD(StepHeight), FIELD(Obstacles), METHOD(Move));

namespace {

/// In a corner, getting out of one wall may lead into the other.
constexpr int MostPushes = 4;
/// Something steeper than this is a floor or a ceiling, and no wall.
constexpr float LeastWallSlope = 0.2f;
constexpr float ClimbSpeed = 3;
constexpr float DeepestGround = 100;

/// The part of a push that leads along the ground, made as long as it takes to get clear by that alone.
Vector3 AlongGround(Vector3 push) {
    // A push of (0.3, 0.4, 0) is 0.5 long, and its flat part has a share of 0.6. Then 0.3 / 0.36
    // gives 0.83 along x, of which 0.6 counts against the wall: 0.5 again. The tolerance keeps a
    // zero push from dividing by zero.
    const Vector3 flat(push.x, 0, push.z);
    const float share = Length(flat) / std::max(Length(push), Vectors::Tolerance);
    return share < LeastWallSlope ? Vectors::Zero : flat / (share * share);
}

bool IsPartOf(const Collider& collider, Weak<Transform> figure) {
    for (auto transform = collider.GetTransform(); transform; transform = transform->Parent()) {
        if (transform == figure) return true;
    }
    return false;
}

}  // namespace

void CapsuleController::Move(Vector3 offset) {
    const auto transform = GetTransform();
    const Vector3 start = transform->Position();
    const Vector3 way(offset.x, 0, offset.z);
    // A step is at most half a radius long, so that a thin wall is not jumped over: 0.5 m at a
    // radius of 0.3 takes 4 steps. There is at least one, so a standing figure is pushed out too.
    const int steps = std::max(static_cast<int>(std::ceil(Length(way) / (Radius * 0.5f))), 1);

    Vector3 feet = start;
    for (int step = 0; step < steps; ++step) {
        feet += way / static_cast<float>(steps);
        PushOutOfWalls(feet);
    }
    FollowGround(feet);
    if (feet != start) transform->SetPosition(feet);
    _velocity = Time::Delta() > 0 ? (feet - start) / Time::Delta() : Vectors::Zero;
    _lastMove = Time::FrameCount();
}

Vector3 CapsuleController::Velocity() const {
    // One frame of grace lets callers that run before this frame's `Move` still read the last one.
    return Time::FrameCount() - _lastMove <= 1 ? _velocity : Vectors::Zero;
}

void CapsuleController::PushOutOfWalls(Vector3& feet) const {
    auto& world = Global<PhysicsWorld>();
    world.Refresh();
    // The capsule's lower end lies above what can be stepped on.
    const float height = std::max(Height - StepHeight, 2 * Radius);
    // Bullet wants the length between the centres of the round ends, which the minimum above keeps
    // from going negative. The defaults give 1.45 - 0.6 = 0.85.
    const btCapsuleShape capsule(Radius, height - 2 * Radius);
    for (int push = 0; push < MostPushes; ++push) {
        const btTransform pose = ToBullet(feet + Vectors::Up * (StepHeight + height / 2), NoRotation);
        Vector3 longest;
        world.Tree().ForEachIn(BoxAround(capsule, pose), [&](const ColliderMirror& collider) {
            if (collider.IsTrigger || !Obstacles.Contains(collider.Layer)) return;
            if (IsPartOf(*collider.Source, GetTransform())) return;

            const Vector3 way = AlongGround(WayOut(capsule, pose, collider.Shape(), collider.Pose));
            // Only the longest push of a round is taken, as several colliders may make up one wall
            // and their pushes would add up.
            if (SqrLength(way) > SqrLength(longest)) longest = way;
        });
        if (longest == Vectors::Zero) return;
        feet += longest;
    }
}

void CapsuleController::FollowGround(Vector3& feet) {
    const Ray down{feet + Vectors::Up * (StepHeight + Radius), Vectors::Down};
    const auto ground = Physics::Raycast(down, DeepestGround, {Obstacles, Triggers::Ignore});
    const float seconds = Time::Delta();
    if (!ground) {
        _isGrounded = false;
        _fallSpeed = 0;
        return;
    }
    // Ground above the feet gives a negative difference and counts as grounded too.
    _isGrounded = feet.y - ground->Point.y <= StepHeight;
    _fallSpeed = _isGrounded ? 0 : _fallSpeed - Physics::Gravity().y * seconds;
    // The feet stop at the ground and never pass it. `ClimbSpeed` is the least speed both up and
    // down, so a fall starts at 3 m/s and gets faster once `_fallSpeed` exceeds that.
    feet.y = Math::MoveTowards(feet.y, ground->Point.y, std::max(_fallSpeed, ClimbSpeed) * seconds);
}

}  // namespace engine
