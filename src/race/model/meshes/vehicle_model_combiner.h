#pragma once

#include <vector>

#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/render/mesh_renderer.h"
#include "race/layer.h"

namespace race {

/// Merges the parts of a race car's body into one renderer, with a sub-mesh for each material.
class VehicleModelCombiner {
public:
    DESCRIBED(VehicleModelCombiner);

    /// Merges the active parts under `root` and switches their renderers off. A part with more or fewer materials than
    /// sub-meshes goes on drawing itself, and brakes are left out.
    void CombineMeshes(Weak<Transform> root);
    /// Gives the merged renderer its own copy of each material that passes.
    void CloneMaterials(bool (*condition)(const Material&));
    /// Destroys the merged mesh and the copies.
    void Dispose();

    Weak<MeshRenderer> Rend() const { return _rend; }
    Weak<Mesh> FinalMesh() const { return _rend->SharedMesh(); }
    /// In the order in which the parts first use them.
    const std::vector<Weak<Material>>& Materials() const { return _rend->SharedMaterials(); }

private:
    bool CanMerge(Weak<MeshRenderer> part) const;

    Weak<SceneObject> _holder;                 ///< Shows the merged mesh; made if absent.
    std::vector<Weak<MeshRenderer>> _holders;  ///< Parts that stay out of the merge.
    Weak<MeshRenderer> _rend;
    std::vector<Weak<Object>> _createdObjects;
};

}  // namespace race
