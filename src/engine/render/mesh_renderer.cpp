#include "engine/render/mesh_renderer.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/scene/transform.h"

namespace engine {

DESCRIBE(MeshRenderer, FIELD(_mesh).Optional());

Bounds MeshRenderer::WorldBounds() const {
    return (_mesh ? _mesh->GetBounds() : Bounds()).Transformed(GetTransform()->LocalToWorld());
}

void MeshRenderer::SetSharedMesh(Weak<Mesh> mesh) {
    _mesh = mesh;
    _farMesh = nullptr;
}

void MeshRenderer::SetFarMesh(Weak<Mesh> mesh, float distance) {
    _farMesh = mesh;
    _farDistance = distance;
}

void MeshRenderer::Submit(RenderQueue& queue, const RenderQueue::Placement& place) {
    if (!_mesh) return;

    const Vector3 way = place.WorldBounds.Center - queue.CurrentView().Position;
    Mesh& mesh = _farMesh && SqrLength(way) > _farDistance * _farDistance ? *_farMesh : *_mesh;
    for (int slot = 0; const auto& material : SharedMaterials()) {
        if (material) queue.Add(mesh, std::min(slot, mesh.SubMeshCount() - 1), *material, place);
        ++slot;
    }
}

}  // namespace engine
