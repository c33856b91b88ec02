#pragma once

#include <cstdint>
#include <memory>

#include "engine/physics/world/collider_shape.h"
#include "engine/physics/world/collider_tree.h"

namespace engine {

class BodyMirror;

/// What the physics world knows of a running collider. A collider that is enabled again gets a new one.
class ColliderMirror : public Tracked {
public:
    ColliderMirror(Collider& source, std::uint32_t serial, btDynamicsWorld& world, ColliderTree& tree);
    ~ColliderMirror() override;

    /// Takes over the collider's settings, its place and its body.
    void Rebuild(BodyMirror* body, LayerMask partners);
    /// Leaves the body, or the scenery, until the next `Rebuild`.
    void Withdraw();
    /// Follows the transform. False when the scale has changed, which takes a `Rebuild`.
    bool FollowTransform();
    /// Ends a step: the next sweep starts from here.
    void Settle() {
        SweepStart = Pose.getOrigin();
        ++_stepsAtRest;
    }
    /// The last step already found it as it is and where it is, without a sweep.
    bool IsAtRest() const { return _stepsAtRest > 1; }

    btCollisionShape& Shape() const { return *_shape.Shape; }
    float Thickness() const { return _shape.Thickness; }
    btVector3 Sweep() const { return Pose.getOrigin() - SweepStart; }
    bool Meets(const ColliderMirror& other) const {
        return _partners.Contains(other.Layer) && other._partners.Contains(Layer);
    }
    LayerMask Partners() const { return _partners; }

    const Weak<Collider> Source;
    const std::uint32_t Serial;  ///< Rises with each collider, and so gives callbacks a fixed order.
    const bool IsTrigger;
    int Layer = 0;
    BodyMirror* Body = nullptr;
    btTransform Pose;
    btVector3 SweepStart;
    btDbvtVolume SweptBox;
    bool IsStale = false;

private:
    void Place();

    btDynamicsWorld& _world;
    ColliderTree& _tree;
    const Transform& _transform;
    ColliderShape _shape;
    Vector3 _scale;
    LayerMask _partners;
    std::uint32_t _version = 0;
    std::uint64_t _stepsAtRest = 0;
    btDbvtNode* _leaf = nullptr;
    std::unique_ptr<btCollisionObject> _scenery;  ///< For a solid collider without a body.
};

}  // namespace engine
