#pragma once

#include <array>
#include <optional>

#include "common/loops/game_loop.h"
#include "engine/physics/collider.h"
#include "race/vehicle/body/virtual_body.h"

namespace race {

/// A car's box, for `VirtualPhysics`.
class VehicleCollider : public Component {
public:
    DESCRIBED(VehicleCollider);

    using Corners = std::array<Vector3, 8>;

    bool HasBody() const { return static_cast<bool>(_body); }
    Vector3 Position() const { return _body->Position(); }
    /// Also gives the body a velocity of twice the distance, each second.
    void SetPosition(Vector3 position);
    Quaternion Rotation() const { return _body->Rotation(); }
    Corners GetCorners() const;
    /// No corner is farther from `Position`.
    float Reach() const { return Length(_box->Center()) + Length(_box->Size()) * (_scale / 2); }

private:
    void WhenEnabled() override;

    Weak<VirtualBody> _body;  ///< The nearest above, unless given.
    Weak<BoxCollider> _box;
    float _scale = 0.9f;
};

/// Once a frame, moves cars whose footprints overlap apart, each by half. It knows the cars that there are when the
/// loading ends.
class VirtualPhysics : public Component, public INode {
public:
    DESCRIBED(VirtualPhysics);

    /// The shortest move that takes `b` out of `a`, whatever their heights.
    static std::optional<Vector3> CheckOverlap(const VehicleCollider& a, const VehicleCollider& b);
    static void ResolveOverlap(VehicleCollider& a, VehicleCollider& b, Vector3 separation);

    void Init();
    void Process(float dt) override;

private:
    void WhenCreated() override;
    void WhenDisabled() override { GameLoop::Remove(this); }
    void WhenDestroyed() override;

    std::vector<Weak<VehicleCollider>> _colliders;
};

}  // namespace race
