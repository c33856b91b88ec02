/*
 * Queues a mesh for drawing, once for each material that is there, after choosing by the distance
 * from the view between the full mesh and the simpler ones kept beside it.
 */
#include "engine/render/mesh_renderer.h"

#include <algorithm>
#include <ranges>

#include "engine/core/describe.h"
#include "engine/scene/transform.h"

namespace engine {

DESCRIBE(MeshRenderer, FIELD(_mesh).Optional());

Bounds MeshRenderer::WorldBounds() const {
    return (_mesh ? _mesh->GetBounds() : Bounds()).Transformed(GetTransform()->LocalToWorld());
}

void MeshRenderer::SetSharedMesh(Weak<Mesh> mesh) {
    _mesh = mesh;
    _farMeshes.clear();
}

void MeshRenderer::AddFarMesh(Weak<Mesh> mesh, float distance) {
    _farMeshes.push_back({mesh, distance});
}

// Looks from the furthest mesh back to the nearest. With distances 20 and 50, a view at 60 gets
// the second, and one at exactly 20 still gets the full mesh.
Mesh& MeshRenderer::MeshFrom(float distance) const {
    for (const auto& [shape, least] : std::views::reverse(_farMeshes)) {
        if (shape && distance > least) return *shape;
    }
    return *_mesh;
}

void MeshRenderer::Submit(RenderQueue& queue, const RenderQueue::Placement& place) {
    if (!_mesh) return;

    Mesh& mesh = MeshFrom(Length(place.WorldBounds.Center - queue.CurrentView().Position));
    for (int slot = 0; const auto& material : SharedMaterials()) {
        if (material) queue.Add(mesh, std::min(slot, mesh.SubMeshCount() - 1), *material, place);
        ++slot;
    }
}

}  // namespace engine
