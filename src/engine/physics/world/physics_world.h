#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/core/frame_system.h"
#include "engine/core/global.h"
#include "engine/physics/world/contacts.h"
#include "engine/physics/world/dynamics.h"
#include "engine/physics/world/hinge_mirror.h"

namespace engine {

/// Keeps a mirror of every running collider, body and hinge, and steps them. Changes only mark a mirror as stale; it is
/// rebuilt at the next step or query, so setting up an object piece by piece costs one rebuild.
class PhysicsWorld : public FrameSystem {
public:
    PhysicsWorld();

    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Add(Rigidbody& body);
    void Remove(Rigidbody& body);
    void Add(HingeJoint& hinge);
    void Remove(HingeJoint& hinge);
    void MarkStale(ColliderMirror& collider);
    void MarkStale(BodyMirror& body);

    /// Rebuilds what is stale.
    void Refresh();
    void SyncTransforms();

    void SetLayersCollide(int layer, int otherLayer, bool collide);
    LayerMask PartnersOf(int layer) const { return _partners.at(layer); }
    ColliderTree& Tree() { return _tree; }

    Vector3 Gravity{0, -9.81f, 0};

private:
    void Run(FramePhase phase) override;
    void MarkCollidersStale(const SceneObject& object);
    void RebuildBodies();
    void ConnectHinges();

    Dynamics _dynamics;
    ColliderTree _tree;
    Contacts _contacts;
    std::array<LayerMask, Layers::Count> _partners;
    std::vector<std::unique_ptr<BodyMirror>> _bodies;  ///< Parents before their children.
    std::vector<std::unique_ptr<ColliderMirror>> _colliders;
    std::vector<std::unique_ptr<HingeMirror>> _hinges;
    std::vector<Weak<ColliderMirror>> _staleColliders;
    bool _isStale = false;
    std::uint32_t _lastSerial = 0;
};

}  // namespace engine
