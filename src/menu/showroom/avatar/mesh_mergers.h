#pragma once

#include "engine/render/skinned_mesh_renderer.h"
#include "engine/scene/transform.h"
#include "menu/layer.h"

namespace menu {

/// Draws a figure's parts, which share its skeleton, as one mesh on its own object.
class SkinneMeshMerger : public Component {
public:
    DESCRIBED(SkinneMeshMerger);

    /// Switches the parts off. The figure must stand as it was modelled.
    void CombineMeshes();

private:
    void WhenStarted() override;
    void WhenDestroyed() override;
    std::vector<Matrix4> GetBindPoses(const std::vector<Weak<Transform>>& bones) const;

    std::vector<Weak<SkinnedMeshRenderer>> skinnedMeshRenderers;
    Weak<Transform> rootBone;
    bool combineOnStart = false;
    bool useOriginalMaterials = false;  ///< Each part keeps its own, at the price of a draw call for each.
    Weak<Material> combinedMaterial;    ///< Otherwise. Absent: that of the first part.
    std::string combinedMeshName = "CombinedMesh";
    Weak<SkinnedMesh> combinedMesh;
    Weak<SkinnedMeshRenderer> combinedRenderer;
};

}  // namespace menu
