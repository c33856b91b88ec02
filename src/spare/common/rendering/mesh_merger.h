#pragma once

#include <vector>

#include "common/layer.h"
#include "engine/render/mesh_renderer.h"

namespace common {

/// On the root of a car model: merges its parts into one mesh for the body and one for the rest. An authoring aid,
/// whose steps are called on demand. The merged meshes go with this component.
class MeshMerger : public Component {
public:
    DESCRIBED(MeshMerger);

    /// Collects the parts, the inactive ones too, and makes the two target renderers where they are missing.
    void GetAllCarMeshFilters();
    /// The body is what has a material whose name ends in "Body". The parts' renderers are switched off.
    void MergeMeshes();
    /// Destroys the collected parts that are inactive.
    void DestroyUnusedMeshes();

    /// Gives the target the parts as they stand, in one sub-mesh or in one for each material. Absent for no parts.
    static Weak<Mesh> MergeMeshList(const std::vector<Weak<MeshRenderer>>& parts, Weak<MeshRenderer> target,
                                    bool mergeSubMesh);

private:
    void WhenDestroyed() override;
    void MakeTargets();

    std::vector<Weak<MeshRenderer>> _allMeshFilters;
    Weak<MeshRenderer> _bodyMeshRenderer;
    Weak<MeshRenderer> _otherMeshRenderer;
    std::vector<Weak<Mesh>> _mergedMeshes;
};

}  // namespace common
