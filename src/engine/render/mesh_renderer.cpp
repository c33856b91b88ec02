#include "engine/render/mesh_renderer.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/scene/transform.h"

namespace engine {

DESCRIBE(MeshRenderer, FIELD(_mesh).Optional());

Bounds MeshRenderer::WorldBounds() const {
    return (_mesh ? _mesh->GetBounds() : Bounds()).Transformed(GetTransform()->LocalToWorld());
}

void MeshRenderer::Submit(RenderQueue& queue, const RenderQueue::Placement& place) {
    if (!_mesh) return;

    for (int slot = 0; const auto& material : SharedMaterials()) {
        if (material) queue.Add(*_mesh, std::min(slot, _mesh->SubMeshCount() - 1), *material, place);
        ++slot;
    }
}

}  // namespace engine
