/*
 * Merges the meshes under a root into one mesh on a holder object, with one slot for each distinct
 * material, and switches the merged parts' renderers off. CombineMeshes comes first, since
 * CloneMaterials works on the renderer that it sets up. The mesh and the material copies are noted
 * in _createdObjects, which Dispose destroys and each new combining clears first.
 */
#include "race/model/meshes/vehicle_model_combiner.h"

#include <algorithm>
#include <utility>

#include "common/components/game_layers.h"
#include "engine/core/describe.h"
#include "engine/scene/transform.h"
#include "race/model/paint/surface_renderers.h"

namespace race {

DESCRIBE(VehicleModelCombiner, FIELD(_holder).Optional(), FIELD(_holders));

void VehicleModelCombiner::CombineMeshes(Weak<Transform> root) {
    constexpr const char* mergedName = "Combined Mesh";
    Dispose();
    // The holder outlives Dispose and is used again.
    if (!_holder) {
        _holder = SceneObject::Create(mergedName, root);
        _holder->SetLayer(GameLayers::Car);
    }

    // The mesh lies in the holder's space, where the shader also looks for the decal.
    const Matrix4 worldToHolder = _holder->GetTransform()->WorldToLocal();
    MeshData merged;
    std::vector<Weak<Material>> materials;
    for (const auto& part : root->FindAllInChildren<MeshRenderer>()) {
        if (!CanMerge(part)) continue;
        for (int subMesh = 0; subMesh < part->SharedMesh()->SubMeshCount(); ++subMesh) {
            const auto material = part->SharedMaterial(subMesh);
            if (!material || NameContains(*material, "Brake")) continue;

            // With two materials found so far, a known one gives 0 or 1. A new one gives 2, which
            // equals the size, and is then added at that very place.
            const auto slot = std::ranges::find(materials, material) - materials.begin();
            if (slot == std::ssize(materials)) materials.push_back(material);
            // Read from the right, the matrix takes a point from the part's space to the world and
            // from there to the holder.
            merged.Append(part->SharedMesh()->Data(), subMesh, worldToHolder * part->GetTransform()->LocalToWorld(),
                          static_cast<int>(slot));
        }
        part->SetEnabled(false);
    }

    _rend = _holder->FindOrAdd<MeshRenderer>();
    _rend->SetSharedMesh(Mesh::Create(merged));
    _rend->SetSharedMaterials(std::move(materials));
    FinalMesh()->SetName(mergedName);
    FinalMesh()->DrawInParts();
    _createdObjects.push_back(FinalMesh());
}

bool VehicleModelCombiner::CanMerge(Weak<MeshRenderer> part) const {
    // The holder may lie under the root too, and without this check an earlier result would be
    // merged into the new one.
    if (part->GetObject() == _holder || std::ranges::count(_holders, part) > 0) return false;
    const auto mesh = part->SharedMesh();
    // The counts must agree because CombineMeshes looks up a material for each sub-mesh by its
    // index.
    return mesh && mesh->VertexCount() > 0 && mesh->SubMeshCount() == std::ssize(part->SharedMaterials());
}

void VehicleModelCombiner::CloneMaterials(bool (*condition)(const Material&)) {
    for (int slot = 0; slot < std::ssize(Materials()); ++slot) {
        if (!condition(*Materials()[slot])) continue;
        // A copy can be changed without touching the material that other renderers share.
        const auto copy = Instantiate(Materials()[slot]);
        _rend->SetSharedMaterial(copy, slot);
        _createdObjects.push_back(copy);
    }
}

void VehicleModelCombiner::Dispose() {
    // The list is emptied before anything is destroyed, so a second call finds nothing to do.
    for (const auto& created : std::exchange(_createdObjects, {})) Destroy(created);
}

}  // namespace race
