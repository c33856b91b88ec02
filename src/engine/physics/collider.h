#pragma once

#include "engine/core/asset.h"
#include "engine/math/bounds.h"
#include "engine/scene/transform.h"

namespace engine {

class ColliderMirror;
class Mesh;
class Rigidbody;

/// How a surface rubs and bounces. A contact takes the mean of its two surfaces, except that no friction wins.
class PhysicsMaterial : public Asset {
public:
    DESCRIBED(PhysicsMaterial);

    static constexpr float DefaultFriction = 0.6f;

    float Friction = DefaultFriction;
    float Bounciness = 0;
};

/// A shape in the physics world, scaled with its transform. It belongs to the nearest `Rigidbody` on or above its
/// object. Without one it is scenery, which may still be moved by its transform.
///
/// A trigger stops nothing and only reports overlaps, with colliders and with other triggers, provided that one of the
/// two has a body. A collider that is switched off leaves its contacts without an exit callback.
class Collider : public Component {
public:
    DESCRIBED(Collider);

    bool IsTrigger() const { return _trigger; }
    void SetTrigger(bool trigger);

    /// Layers that it passes through, whatever the layer matrix says. Queries still find it.
    LayerMask ExcludedLayers() const { return _excludedLayers; }
    void SetExcludedLayers(LayerMask layers) { Change(_excludedLayers, layers); }

    Weak<PhysicsMaterial> GetMaterial() const { return _material; }
    void SetMaterial(Weak<PhysicsMaterial> material) { _material = material; }

    Vector3 Center() const { return _center; }
    void SetCenter(Vector3 center) { Change(_center, center); }

    Weak<Rigidbody> AttachedBody() const;
    virtual Bounds LocalBounds() const = 0;
    Bounds WorldBounds() const { return LocalBounds().Transformed(GetTransform()->LocalToWorld()); }

protected:
    template <class T>
    void Change(T& field, T value) {
        if (std::exchange(field, value) != value) Reshape();
    }

private:
    friend class PhysicsWorld;

    void WhenEnabled() final;
    void WhenDisabled() final;
    void WhenReparented() final { Reshape(); }
    void WhenLayerChanged() final { Reshape(); }
    void Reshape();

    Vector3 _center;
    bool _trigger = false;
    LayerMask _excludedLayers;
    Weak<PhysicsMaterial> _material;
    ColliderMirror* _mirror = nullptr;  ///< The world's, while this runs.
};

class BoxCollider : public Collider {
public:
    DESCRIBED(BoxCollider);

    Vector3 Size() const { return _size; }
    void SetSize(Vector3 size) { Change(_size, size); }
    Bounds LocalBounds() const override { return {Center(), _size}; }

private:
    Vector3 _size{1, 1, 1};
};

/// It stays round, and takes the largest of its transform's scales.
class SphereCollider : public Collider {
public:
    DESCRIBED(SphereCollider);

    float Radius() const { return _radius; }
    void SetRadius(float radius) { Change(_radius, radius); }
    Bounds LocalBounds() const override { return {Center(), Vector3(2 * _radius)}; }

private:
    float _radius = 0.5f;
};

enum class CapsuleAxis { X, Y, Z };
DESCRIBED_ENUM(CapsuleAxis);

class CapsuleCollider : public Collider {
public:
    DESCRIBED(CapsuleCollider);

    float Radius() const { return _radius; }
    void SetRadius(float radius) { Change(_radius, radius); }
    /// From tip to tip.
    float Height() const { return _height; }
    void SetHeight(float height) { Change(_height, height); }
    CapsuleAxis Axis() const { return _axis; }
    void SetAxis(CapsuleAxis axis) { Change(_axis, axis); }
    Bounds LocalBounds() const override;

private:
    float _radius = 0.5f;
    float _height = 2;
    CapsuleAxis _axis = CapsuleAxis::Y;
};

/// The triangles of a mesh, for roads and walls; rays hit only their fronts. A convex one is the solid hull around the
/// mesh instead. On a body it is always convex.
class MeshCollider : public Collider {
public:
    DESCRIBED(MeshCollider);

    Weak<Mesh> GetMesh() const { return _mesh; }
    void SetMesh(Weak<Mesh> mesh) { Change(_mesh, mesh); }
    bool IsConvex() const { return _convex; }
    void SetConvex(bool convex) { Change(_convex, convex); }
    Bounds LocalBounds() const override;

private:
    Weak<Mesh> _mesh;
    bool _convex = false;
};

}  // namespace engine
