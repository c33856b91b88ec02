/*
 * Keeps cars from sinking into each other with a separating-axis test on their box footprints.
 * `Init` collects the colliders when loading completes and joins the game loop, and from then on
 * `Process` runs over the pairs in that list. `CheckOverlap` yields the move that parts two boxes
 * and `ResolveOverlap` splits it between the two bodies. Bodies move at once, so a pair tested
 * later in the same frame starts from the positions that earlier pairs left.
 */
#include "race/vehicle/contact/virtual_physics.h"

#include "common/components/game_layers.h"
#include "common/events/channels.h"
#include "engine/core/describe.h"
#include "engine/scene/scene.h"

namespace race {

DESCRIBE(VehicleCollider, FIELD(_body).Optional(), FIELD(_box), FIELD(_scale));
DESCRIBE(VirtualPhysics);

namespace {

/// The least and the greatest.
Vector2 ProjectCorners(const VehicleCollider::Corners& corners, Vector3 axis) {
    Vector2 span(Math::Infinity, -Math::Infinity);
    for (const auto& corner : corners)
        span = {std::min(span.x, Dot(corner, axis)), std::max(span.y, Dot(corner, axis))};
    return span;
}

/// Negative when `b` has to go against the axis.
std::optional<float> OverlapOnAxis(Vector2 a, Vector2 b) {
    if (a.x > b.y || a.y < b.x) return std::nullopt;

    // For spans of 0 to 4 and 3 to 7 the two ways out are 7 and 1, so the depth is 1, and `b`,
    // which ends farther along, goes on by +1.
    const float depth = std::min(b.y - a.x, a.y - b.x);
    return b.y >= a.y ? depth : -depth;
}

/// Most cars are, and it takes no corners to see it.
bool AreFarApart(const VehicleCollider& a, const VehicleCollider& b) {
    constexpr float roundingError = 0.1f;
    // Taken in the frame of `a`, where y is left out, so a difference in height alone never rules
    // a pair out.
    const Vector3 between = Inverse(a.Rotation()) * (b.Position() - a.Position());
    return std::max(std::abs(between.x), std::abs(between.z)) > a.Reach() + b.Reach() + roundingError;
}

bool IsKeptApart(Weak<VehicleCollider> box) {
    // The order matters: the list is filled once, so a car may be gone by now, and `Position` and
    // `Rotation` need a body.
    return box && box->IsActiveAndEnabled() && box->HasBody() && box->GetObject()->Layer() == GameLayers::Car;
}

}  // namespace

void VehicleCollider::SetPosition(Vector3 position) {
    // The push must come before the move, since `Position` reads the body and the distance would
    // be lost afterwards. A move of 0.5 m adds 1 m/s.
    _body->AddForce((position - Position()) * 2.0f, ForceMode::VelocityChange);
    _body->SetPosition(position);
}

VehicleCollider::Corners VehicleCollider::GetCorners() const {
    const Vector3 half = _box->Size() * (_scale / 2);
    Corners corners;
    for (int index = 0; index < std::ssize(corners); ++index) {
        // Each of the three low bits picks a side of one axis: index 5, binary 101, gives (-1, 1,
        // -1).
        const Vector3 side(index & 4 ? -1 : 1, index & 2 ? -1 : 1, index & 1 ? -1 : 1);
        corners[index] = _body->TransformPoint(_box->Center() + half * side);
    }
    return corners;
}

void VehicleCollider::WhenEnabled() {
    if (!_body) _body = FindInParents<VirtualBody>();
}

std::optional<Vector3> VirtualPhysics::CheckOverlap(const VehicleCollider& a, const VehicleCollider& b) {
    if (AreFarApart(a, b)) return std::nullopt;

    const auto cornersA = a.GetCorners();
    const auto cornersB = b.GetCorners();
    float least = Math::Infinity;
    Vector3 separation;
    // Only the right and forward axes are tried. Leaving out the up axes is what makes the result
    // ignore height.
    for (const auto& axis : {a.Rotation() * Vectors::Right, a.Rotation() * Vectors::Forward,
                             b.Rotation() * Vectors::Right, b.Rotation() * Vectors::Forward}) {
        const auto depth = OverlapOnAxis(ProjectCorners(cornersA, axis), ProjectCorners(cornersB, axis));
        // One axis with a gap proves that the boxes are apart, so the others need no test.
        if (!depth) return std::nullopt;
        // The shallowest axis gives the shortest push. On a tie the earlier axis stays.
        if (std::abs(*depth) >= least) continue;

        least = std::abs(*depth);
        separation = axis * *depth;
    }
    return separation;
}

void VirtualPhysics::ResolveOverlap(VehicleCollider& a, VehicleCollider& b, Vector3 separation) {
    a.SetPosition(a.Position() - separation * 0.5f);
    b.SetPosition(b.Position() + separation * 0.5f);
}

void VirtualPhysics::Init() {
    // An empty list stands for not having joined the loop yet, so this test has to come before the
    // list is filled.
    if (_colliders.empty()) GameLoop::Add(this);
    // Inactive cars are taken too, because the list is not refreshed when one is switched on
    // later. `Process` passes over them until then.
    _colliders = Scenes::FindAll<VehicleCollider>(Inactive::Include);
}

void VirtualPhysics::Process(float) {
    for (auto a = _colliders.begin(); a != _colliders.end(); ++a) {
        if (!IsKeptApart(*a)) continue;

        // Starting after `a` visits each pair once and never sets a car against itself.
        for (auto b = std::next(a); b != _colliders.end(); ++b) {
            if (!IsKeptApart(*b)) continue;
            if (const auto separation = CheckOverlap(**a, **b)) ResolveOverlap(**a, **b, *separation);
        }
    }
}

void VirtualPhysics::WhenCreated() {
    ChannelCenter::AddListener(Channels::CompleteLoading, Bind(this, &VirtualPhysics::Init));
}

void VirtualPhysics::WhenDestroyed() {
    ChannelCenter::RemoveListener(Channels::CompleteLoading, Bind(this, &VirtualPhysics::Init));
}

}  // namespace race
