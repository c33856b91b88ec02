/*
 * Bakes the many meshes of a model into two. Collecting fills the list of parts, merging sorts
 * them by material into body and other and builds a mesh for each group, and destroying uses up
 * the list. The steps share that list, so collecting has to come first.
 */
#include "spare/common/rendering/mesh_merger.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/scene/transform.h"
#include "engine/text/strings.h"

namespace common {
namespace {

// Looks at the part's main material only, and ignores case: "CarBody" and "car_body" match,
// "BodyGlass" does not. A part without a material counts as other.
bool IsBodyPart(Weak<MeshRenderer> part) {
    const auto material = part->SharedMaterial();
    return material && Strings::ToLower(material->Name()).ends_with("body");
}

int SlotFor(std::vector<Weak<Material>>& materials, Weak<Material> material) {
    // An unknown material gets the index just past the end, which is where it is then added: with
    // two materials known, a third gets slot 2.
    const auto slot = std::ranges::find(materials, material) - materials.begin();
    if (slot == std::ssize(materials)) materials.push_back(material);
    return static_cast<int>(slot);
}

}  // namespace

DESCRIBE(MeshMerger, FIELD(_allMeshFilters), FIELD(_bodyMeshRenderer).Optional(), FIELD(_otherMeshRenderer).Optional(),
         METHOD(GetAllCarMeshFilters), METHOD(MergeMeshes), METHOD(DestroyUnusedMeshes));

void MeshMerger::GetAllCarMeshFilters() {
    MakeTargets();
    _allMeshFilters = FindAllInChildren<MeshRenderer>(Inactive::Include);
    // The targets may lie among the objects searched, and must not be merged into themselves.
    std::erase(_allMeshFilters, _bodyMeshRenderer);
    std::erase(_allMeshFilters, _otherMeshRenderer);
}

void MeshMerger::MergeMeshes() {
    if (_allMeshFilters.empty()) return Log::Error("No mesh filters found. Run 'Get All Car Mesh Filters' first.");

    MakeTargets();
    std::vector<Weak<MeshRenderer>> body;
    std::vector<Weak<MeshRenderer>> other;
    for (const auto& part : _allMeshFilters) (IsBodyPart(part) ? body : other).push_back(part);

    _mergedMeshes.push_back(MergeMeshList(body, _bodyMeshRenderer, true));
    _mergedMeshes.push_back(MergeMeshList(other, _otherMeshRenderer, false));
    for (const auto& part : _allMeshFilters) part->SetEnabled(false);
}

Weak<Mesh> MeshMerger::MergeMeshList(const std::vector<Weak<MeshRenderer>>& parts, Weak<MeshRenderer> target,
                                     bool mergeSubMesh) {
    if (parts.empty()) return nullptr;

    MeshData merged;
    std::vector<Weak<Material>> materials;
    for (const auto& part : parts) {
        const auto source = part->SharedMesh();
        // From the part's space through the world to the target's. With no rotation or scale, a
        // part at x = 5 and a target at x = 2 put the part's origin at x = 3.
        const Matrix4 toTarget = target->GetTransform()->WorldToLocal() * part->GetTransform()->LocalToWorld();
        for (int subMesh = 0; source && subMesh < source->SubMeshCount(); ++subMesh) {
            const int slot = SlotFor(materials, part->SharedMaterial(subMesh));
            // Separate sub-meshes use the material's slot as their index, so they match the order
            // of the materials set below.
            merged.Append(source->Data(), subMesh, toTarget, mergeSubMesh ? 0 : slot);
        }
    }
    target->SetSharedMesh(Mesh::Create(merged));
    target->SetSharedMaterials(materials);
    target->SetEnabled(true);
    return target->SharedMesh();
}

// Goes by the object's own active flag, not by the renderer that merging switches off. The list is
// empty afterwards, so collect again before the next merge.
void MeshMerger::DestroyUnusedMeshes() {
    for (const auto& part : std::exchange(_allMeshFilters, {})) {
        // Destroying one part's object also takes the parts below it, which may come later in this
        // list.
        if (part && !part->GetObject()->IsActiveSelf()) DestroyNow(part->GetObject());
    }
}

void MeshMerger::WhenDestroyed() {
    for (const auto& mesh : _mergedMeshes) Destroy(mesh);
}

void MeshMerger::MakeTargets() {
    if (!_bodyMeshRenderer) _bodyMeshRenderer = GetObject()->FindOrAdd<MeshRenderer>();
    if (!_otherMeshRenderer) _otherMeshRenderer = SceneObject::Create("OtherMergedMesh", this)->Add<MeshRenderer>();
}

}  // namespace common
