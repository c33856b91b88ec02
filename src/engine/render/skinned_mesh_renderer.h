#pragma once

#include <vector>

#include "engine/render/renderer.h"
#include "engine/render/skinned_mesh.h"

namespace engine {

/// Draws a skinned mesh as its bones now stand, each sub-mesh with the material of its slot.
class SkinnedMeshRenderer : public Renderer {
public:
    DESCRIBED(SkinnedMeshRenderer);

    Weak<SkinnedMesh> SharedMesh() const { return _mesh; }
    /// Call it again after changing the mesh itself.
    void SetSharedMesh(Weak<SkinnedMesh> mesh) {
        _mesh = mesh;
        _drawnOf = {};
    }

    /// In the order of the mesh's bind poses.
    const std::vector<Weak<Transform>>& Bones() const { return _bones; }
    void SetBones(std::vector<Weak<Transform>> bones) { _bones = std::move(bones); }
    /// It also stands in for a missing bone.
    Weak<Transform> RootBone() const { return _rootBone; }
    void SetRootBone(Weak<Transform> bone) { _rootBone = bone; }

    /// The pose of this moment, in the object's own space. `posed` keeps its memory.
    void Bake(MeshData& posed) const;

    Bounds WorldBounds() const override;
    void Submit(RenderQueue& queue, const RenderQueue::Placement& place) override;

private:
    void WhenDestroyed() override;

    Weak<Transform> BoneAt(std::size_t index) const;
    void ReadPose(std::vector<Matrix4>& matrices) const;

    Weak<SkinnedMesh> _mesh;
    std::vector<Weak<Transform>> _bones;
    Weak<Transform> _rootBone;

    Weak<Mesh> _drawn;           ///< `_mesh` in the pose of `_drawnPose`.
    Weak<SkinnedMesh> _drawnOf;  ///< The `_mesh` of that time.
    std::vector<Matrix4> _drawnPose;
    std::vector<Matrix4> _pose;
    MeshData _posed;
};

}  // namespace engine
