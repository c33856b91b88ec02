#include "spare/race/model/meshes/car_combine_mesh.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/core/dictionary.h"
#include "engine/scene/transform.h"
#include "engine/text/strings.h"

namespace race {
namespace {

std::string MergeKeyOf(const MeshRenderer& part) {
    constexpr std::string_view copySuffix = " (Instance)";
    std::string name = part.SharedMaterial()->Name();
    for (auto at = name.find(copySuffix); at != name.npos; at = name.find(copySuffix))
        name.erase(at, copySuffix.size());
    return fmt::format("{}_Layer : {}", name, part.GetObject()->Layer());
}

}  // namespace

DESCRIBE(CarCombineMesh, FIELD(_materialsIgnore), METHOD(HandleCombineMesh));

void CarCombineMesh::HandleCombineMesh() {
    Dictionary<std::string, std::vector<Weak<MeshRenderer>>> groups;
    for (const auto& part : LoadDataMeshCombine()) {
        const auto material = part->SharedMaterial();
        if (material && !CheckIgnoreMaterial(material->Name())) groups.GetOrAdd(MergeKeyOf(*part)).push_back(part);
    }

    _meshCombines.clear();
    for (const auto& [key, parts] : groups) {
        if (parts.size() < 2) continue;
        const std::string shaderName = parts[0]->SharedMaterial()->GetShader()->Name();
        _meshCombines.push_back({shaderName, CreatePart(key + "_" + shaderName, this, *parts[0], CombineMesh(parts))});
        for (const auto& part : parts) DestroyNow(part);
    }
}

bool CarCombineMesh::CheckIgnoreMaterial(std::string_view matName) const {
    const std::string name = Strings::ToUpper(matName);
    return std::ranges::any_of(_materialsIgnore,
                               [&](const std::string& word) { return name.find(Strings::ToUpper(word)) != name.npos; });
}

void CarCombineMesh::WhenDestroyed() {
    for (const auto& mesh : _createdMeshes) Destroy(mesh);
}

std::vector<Weak<MeshRenderer>> CarCombineMesh::LoadDataMeshCombine() {
    std::vector<Weak<MeshRenderer>> parts;
    for (const auto& part : FindAllInChildren<MeshRenderer>()) {
        if (!part->IsEnabled() || !part->SharedMesh()) continue;
        const int count = std::min<int>(part->SharedMesh()->SubMeshCount(), part->SharedMaterials().size());
        if (count == 1) parts.push_back(part);
        if (count < 2) continue;

        for (int subMesh = 0; subMesh < count; ++subMesh) {
            MeshData shape;
            shape.Append(part->SharedMesh()->Data(), subMesh, Matrix4(1));
            parts.push_back(CreatePart(fmt::format("Sub Mesh {}", subMesh), part, *part, shape));
            parts.back()->SetSharedMaterial(part->SharedMaterial(subMesh));
        }
        part->SetEnabled(false);
    }
    return parts;
}

Weak<MeshRenderer> CarCombineMesh::CreatePart(std::string name, Weak<SceneMember> parent, const MeshRenderer& like,
                                              const MeshData& shape) {
    const auto object = SceneObject::Create(std::move(name), parent);
    object->SetLayer(like.GetObject()->Layer());
    const auto renderer = object->Add<MeshRenderer>();
    renderer->SetSharedMesh(_createdMeshes.emplace_back(Mesh::Create(shape)));
    renderer->SetSharedMaterials({like.SharedMaterial()});
    // A renderer's own copy of a material would end with the part that is replaced.
    if (like.SharedMaterial() && like.SharedMaterial()->Name().ends_with(" (Instance)")) renderer->OwnMaterial();
    return renderer;
}

MeshData CarCombineMesh::CombineMesh(const std::vector<Weak<MeshRenderer>>& parts) const {
    MeshData merged;
    for (const auto& part : parts) {
        merged.Append(part->SharedMesh()->Data(), 0,
                      GetTransform()->WorldToLocal() * part->GetTransform()->LocalToWorld());
    }
    return merged;
}

}  // namespace race
