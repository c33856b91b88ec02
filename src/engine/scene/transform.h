#pragma once

#include <cstdint>

#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace engine {

/// Where an object is. Every scene object has exactly one. Names without `Local` are in world space.
class Transform : public Component {
public:
    DESCRIBED(Transform);

    Vector3 LocalPosition() const { return _position; }
    Quaternion LocalRotation() const { return _rotation; }
    Vector3 LocalScale() const { return _scale; }
    Vector3 LocalEulerAngles() const;
    /// Virtual for the GUI, whose rectangles keep their place relative to their anchors.
    virtual void SetLocalPosition(Vector3 position);
    void SetLocalRotation(Quaternion rotation);
    void SetLocalScale(Vector3 scale);
    void SetLocalEulerAngles(Vector3 degrees);

    Vector3 Position() const { return Vector3(LocalToWorld()[3]); }
    Quaternion Rotation() const { return World().Rotation; }
    /// The product of the scales down to here, which ignores any skew.
    Vector3 Scale() const { return World().Scale; }
    Vector3 EulerAngles() const;
    void SetPosition(Vector3 position);
    void SetRotation(Quaternion rotation);
    void SetEulerAngles(Vector3 degrees);
    void SetPositionAndRotation(Vector3 position, Quaternion rotation);

    Vector3 Right() const { return Rotation() * Vector3(1, 0, 0); }
    Vector3 Up() const { return Rotation() * Vector3(0, 1, 0); }
    Vector3 Forward() const { return Rotation() * Vector3(0, 0, 1); }
    void SetForward(Vector3 direction);
    void LookAt(Vector3 point, Vector3 up = {0, 1, 0});

    void Translate(Vector3 worldOffset) { SetPosition(Position() + worldOffset); }
    /// About the object's own axes.
    void Rotate(Vector3 eulerDegrees);
    void RotateAround(Vector3 point, Vector3 worldAxis, float degrees);

    const Matrix4& LocalToWorld() const { return World().Matrix; }
    Matrix4 WorldToLocal() const;
    /// A point is scaled, turned and moved; a vector scaled and turned; a direction only turned.
    Vector3 TransformPoint(Vector3 local) const { return Vector3(LocalToWorld() * Vector4(local, 1)); }
    Vector3 TransformVector(Vector3 local) const { return Vector3(LocalToWorld() * Vector4(local, 0)); }
    Vector3 TransformDirection(Vector3 local) const { return Rotation() * local; }
    /// Along an axis that is scaled to nothing, the result is 0.
    Vector3 InverseTransformPoint(Vector3 world) const { return InverseTransformVector(world - Position()); }
    Vector3 InverseTransformVector(Vector3 world) const;
    Vector3 InverseTransformDirection(Vector3 world) const;

    /// Differs from its last reading whenever the world pose may have changed, so a system can skip what stood still.
    std::uint32_t Version() const { return World().Version; }

    // The hierarchy belongs to the scene object; these save going through it.
    Weak<Transform> Parent() const { return ParentPose(); }
    void SetParent(Weak<SceneMember> parent, Keep keep = Keep::WorldPose) { GetObject()->SetParent(parent, keep); }
    int ChildCount() const { return GetObject()->ChildCount(); }
    Weak<Transform> Child(int index) const { return GetObject()->Child(index)->GetTransform(); }

private:
    friend class SceneObject;

    struct WorldPose {
        Matrix4 Matrix;
        Quaternion Rotation;
        Vector3 Scale;
        std::uint32_t Version = 0;
    };

    const WorldPose& World() const {
        if (_isStale) Refresh();
        return _world;
    }
    void Refresh() const;
    void Invalidate();
    Transform* ParentPose() const;
    void TakeOverFrom(Transform& replaced);
    /// Rewrites the local pose so that the world pose will be the same under `parent`.
    void ExpressIn(const Transform* parent);

    Vector3 _position;
    Quaternion _rotation;
    Vector3 _scale{1, 1, 1};
    mutable WorldPose _world;
    mutable bool _isStale = true;  ///< When set, it is set for all below too.
};

}  // namespace engine
