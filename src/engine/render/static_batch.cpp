/*
 * Gathers suitable mesh renderers beneath an object by layer and ground square, and builds one
 * combined mesh for each group. Merge first fills a BatchCell for each key, switching off the
 * renderers it takes, and then turns every cell into a new object. The list of merged meshes keeps
 * a later Merge off its own results and tells WhenDestroyed what to free.
 */
#include "engine/render/static_batch.h"

#include <algorithm>
#include <map>
#include <tuple>
#include <utility>

#include "engine/core/describe.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/transform.h"

namespace engine {

DESCRIBE(StaticBatch, FIELD(_cellSize));

namespace {

/// What becomes one mesh.
struct BatchCell {
    void Add(const MeshRenderer& renderer, const Matrix4& worldToBatch) {
        const Matrix4 matrix = worldToBatch * renderer.GetTransform()->LocalToWorld();
        for (int subMesh = 0; const auto& material : renderer.SharedMaterials()) {
            // An unknown material gets the index at the end, which push_back then fills: after A
            // and B, a renderer with B and C gets slots 1 and 2.
            const auto slot = std::ranges::find(Materials, material) - Materials.begin();
            if (slot == std::ssize(Materials)) Materials.push_back(material);
            Pieces.push_back({renderer.SharedMesh(), subMesh++, matrix, static_cast<int>(slot)});
        }
    }

    std::vector<Mesh::Piece> Pieces;
    std::vector<Weak<Material>> Materials;
};

bool CanBatch(MeshRenderer& renderer) {
    const auto isSolid = [](Weak<Material> material) { return material && material->Queue() < Queues::Sky; };
    // Add uses a material's index as its submesh, so the two counts must agree.
    return renderer.IsEnabled() && renderer.SharedMesh() && renderer.Overrides().IsEmpty() &&
           std::ssize(renderer.SharedMaterials()) == renderer.SharedMesh()->SubMeshCount() &&
           std::ranges::all_of(renderer.SharedMaterials(), isSolid);
}

}  // namespace

void StaticBatch::Merge() {
    const Matrix4 worldToBatch = GetTransform()->WorldToLocal();
    std::map<std::tuple<int, int, int>, BatchCell> cells;
    for (const auto& renderer : FindAllInChildren<MeshRenderer>()) {
        if (!CanBatch(*renderer) || std::ranges::count(_meshes, renderer->SharedMesh()) > 0) continue;

        // Rounding down keeps squares equal on both sides of zero: at size 120, x = -30 lands in
        // -1 and x = 30 in 0.
        const Vector3 cell = renderer->WorldBounds().Center / _cellSize;
        cells[{renderer->GetObject()->Layer(), Math::FloorToInt(cell.x), Math::FloorToInt(cell.z)}].Add(*renderer,
                                                                                                        worldToBatch);
        renderer->SetEnabled(false);
    }

    for (auto& [key, cell] : cells) {
        const auto object = SceneObject::Create("Batch", this);
        object->SetLayer(std::get<0>(key));
        const auto renderer = object->Add<MeshRenderer>();
        renderer->SetSharedMesh(_meshes.emplace_back(Mesh::Combine(std::move(cell.Pieces))));
        renderer->SetSharedMaterials(std::move(cell.Materials));
    }
}

void StaticBatch::WhenStarted() {
    Merge();
}

void StaticBatch::WhenDestroyed() {
    for (const auto& mesh : _meshes) Destroy(mesh);
}

}  // namespace engine
