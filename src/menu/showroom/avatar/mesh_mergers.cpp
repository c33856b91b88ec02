#include "menu/showroom/avatar/mesh_mergers.h"

#include <algorithm>
#include <numeric>

#include "engine/core/describe.h"
#include "engine/math/rotation.h"
#include "engine/scene/transform.h"

namespace menu {

DESCRIBE(SkinneMeshMerger, FIELD(skinnedMeshRenderers), FIELD(rootBone).Optional(), FIELD(combineOnStart),
         FIELD(useOriginalMaterials), FIELD(combinedMaterial).Optional(), FIELD(combinedMeshName),
         FIELD(combinedRenderer).Optional(), METHOD(CombineMeshes));

void SkinneMeshMerger::WhenStarted() {
    if (combineOnStart) CombineMeshes();
}

void SkinneMeshMerger::WhenDestroyed() {
    Destroy(combinedMesh);
}

std::vector<Matrix4> SkinneMeshMerger::GetBindPoses(const std::vector<Weak<Transform>>& bones) const {
    std::vector<Matrix4> poses;
    for (const auto& bone : bones) {
        poses.push_back(bone ? bone->WorldToLocal() * GetTransform()->LocalToWorld() : Matrix4(1));
    }
    return poses;
}

void SkinneMeshMerger::CombineMeshes() {
    if (!rootBone) return Log::Error("RootBone is not assigned in the Inspector!");
    if (skinnedMeshRenderers.empty()) return Log::Error("No SkinnedMeshRenderers found in children!");
    if (!combinedMaterial && !useOriginalMaterials) {
        const auto first = skinnedMeshRenderers.front();
        combinedMaterial = first ? first->SharedMaterial() : nullptr;
        if (!combinedMaterial) {
            return Log::Error("No combinedMaterial assigned and no valid material found in renderers!");
        }
        Log::Info("Using material from {} as combinedMaterial", first->Name());
    }

    SkinnedPieces pieces;
    std::vector<Weak<Transform>> bones;
    std::vector<Weak<Material>> materials;
    for (const auto& part : skinnedMeshRenderers) {
        if (!part || !part->SharedMesh()) {
            Log::Warning("SkinnedMeshRenderer or Mesh is null on {}", part ? part->Name() : "");
            continue;
        }
        if (part->Bones().empty()) Log::Warning("No bones found on {}", part->Name());

        std::vector<int> places(part->SharedMesh()->GetSkin().BindPoses.size());
        std::iota(places.begin(), places.end(), static_cast<int>(bones.size()));
        pieces.Append(*part->SharedMesh(), Matrix4(1), places, !useOriginalMaterials);
        bones.insert(bones.end(), part->Bones().begin(), part->Bones().end());
        bones.resize(places.empty() ? bones.size() : places.back() + 1);
        if (useOriginalMaterials) std::ranges::copy(part->SharedMaterials(), std::back_inserter(materials));
        if (part->GetObject() != GetObject()) part->SetEnabled(false);
    }
    if (pieces.Vertices.empty()) return Log::Error("No valid meshes to combine!");

    if (!combinedMesh) {
        combinedMesh = SkinnedMesh::Create();
        combinedMesh->SetName(combinedMeshName);
    }
    combinedMesh->SetData(pieces.Geometry);
    combinedMesh->SetSkin({std::move(pieces.Vertices), GetBindPoses(bones)});

    if (!combinedRenderer) combinedRenderer = GetObject()->Add<SkinnedMeshRenderer>();
    combinedRenderer->SetSharedMesh(combinedMesh);
    combinedRenderer->SetBones(std::move(bones));
    combinedRenderer->SetRootBone(rootBone);
    if (materials.empty()) materials = {combinedMaterial};
    combinedRenderer->SetSharedMaterials(std::move(materials));
    combinedRenderer->SetEnabled(true);
    Log::Info("Combined mesh '{}' created with {} vertices, renderer enabled: {}", combinedMesh->Name(),
              combinedMesh->VertexCount(), combinedRenderer->IsEnabled());
}

}  // namespace menu
