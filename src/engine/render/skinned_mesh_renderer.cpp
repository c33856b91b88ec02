/*
 * Poses a skinned mesh from the current transforms of its bones and queues the result as an
 * ordinary mesh. `Submit` and `Bake` share one path, `ReadPose` and then the mesh's `Pose`, but
 * only `Submit` keeps the result and reuses it while mesh and pose stay the same. `WorldBounds`
 * needs no posed vertices, since it places the mesh's box for each bone.
 */
#include "engine/render/skinned_mesh_renderer.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/math/rotation.h"
#include "engine/scene/transform.h"

namespace engine {

DESCRIBE(SkinnedMeshRenderer, FIELD(_mesh).Optional(), FIELD(_bones), FIELD(_rootBone).Optional());

// Covers a list of bones that is too short as well as an empty place in it, and ends at the
// object's own transform.
Weak<Transform> SkinnedMeshRenderer::BoneAt(std::size_t index) const {
    if (index < _bones.size() && _bones[index]) return _bones[index];
    return _rootBone ? _rootBone : GetTransform();
}

void SkinnedMeshRenderer::ReadPose(std::vector<Matrix4>& matrices) const {
    const Matrix4 toLocal = GetTransform()->WorldToLocal();
    const auto& bindPoses = _mesh->GetSkin().BindPoses;
    matrices.clear();
    for (std::size_t bone = 0; bone < bindPoses.size(); ++bone) {
        // Read from the right: from the mesh to the bone's space, from there to the world, and
        // back into the object's space.
        matrices.push_back(toLocal * BoneAt(bone)->LocalToWorld() * bindPoses[bone]);
    }
}

void SkinnedMeshRenderer::Bake(MeshData& posed) const {
    if (!_mesh) {
        posed = {};
        return;
    }
    std::vector<Matrix4> matrices;
    ReadPose(matrices);
    _mesh->Pose(matrices, posed);
}

Bounds SkinnedMeshRenderer::WorldBounds() const {
    Bounds whole{GetTransform()->Position(), {}};
    if (!_mesh) return whole;

    bool isFirst = true;
    for (std::size_t bone = 0; const Bounds& carried : _mesh->BoneBounds()) {
        // Counted up before the `continue`, so that boxes and bones stay in step.
        const auto transform = BoneAt(bone++);
        if (carried.Size == Vectors::Zero) continue;

        const Bounds placed = carried.Transformed(transform->LocalToWorld());
        // The first box replaces the starting point; otherwise the object's position would always
        // stretch the bounds.
        if (isFirst) whole = placed;
        whole.Encapsulate(placed);
        isFirst = false;
    }
    return whole;
}

void SkinnedMeshRenderer::Submit(RenderQueue& queue, const RenderQueue::Placement& place) {
    if (!_mesh) return;

    ReadPose(_pose);
    if (!_drawn) _drawn = Mesh::Create();
    if (_drawnOf != _mesh || _drawnPose != _pose) {
        _mesh->Pose(_pose, _posed);
        _drawn->SetData(_posed);
        _drawnOf = _mesh;
        // Swapping avoids a copy, and both vectors keep their memory. The old pose left in `_pose`
        // is overwritten by the next `ReadPose`.
        std::swap(_drawnPose, _pose);
    }
    for (int slot = 0; const auto& material : SharedMaterials()) {
        // Materials beyond the last sub-mesh draw that one again: three materials on two
        // sub-meshes draw 0, 1 and 1. An empty slot draws nothing but still counts.
        if (material) queue.Add(*_drawn, std::min(slot, _drawn->SubMeshCount() - 1), *material, place);
        ++slot;
    }
}

void SkinnedMeshRenderer::WhenDestroyed() {
    // `Submit` made this mesh for the renderer's own use, so it goes with it; the shared mesh
    // stays.
    Destroy(_drawn);
    Renderer::WhenDestroyed();
}

}  // namespace engine
