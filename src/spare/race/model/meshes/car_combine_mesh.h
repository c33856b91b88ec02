#pragma once

#include <string>
#include <vector>

#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/render/mesh_renderer.h"
#include "race/layer.h"

namespace race {

/// On demand, replaces the parts below it that have the same material name and layer by one object each.
class CarCombineMesh : public Component {
public:
    DESCRIBED(CarCombineMesh);

    struct MeshDataCombine {
        std::string shaderName;
        Weak<MeshRenderer> meshRenderer;
    };

    void HandleCombineMesh();
    /// What the last run made.
    const std::vector<MeshDataCombine>& MeshCombines() const { return _meshCombines; }
    bool CheckIgnoreMaterial(std::string_view matName) const;

private:
    void WhenDestroyed() override;

    /// The enabled parts, each with one material: one that has several is split into children.
    std::vector<Weak<MeshRenderer>> LoadDataMeshCombine();
    Weak<MeshRenderer> CreatePart(std::string name, Weak<SceneMember> parent, const MeshRenderer& like,
                                  const MeshData& shape);
    MeshData CombineMesh(const std::vector<Weak<MeshRenderer>>& parts) const;

    std::vector<std::string> _materialsIgnore{"BoundaryBlock"};  ///< Parts of names, in any case.
    std::vector<MeshDataCombine> _meshCombines;
    std::vector<Weak<Mesh>> _createdMeshes;
};

}  // namespace race
