#pragma once

#include "engine/render/skinned_mesh_renderer.h"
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

/// Draws a figure's textured parts as one new object, "MergedCharacter", with their textures packed into one.
class SkinnedMeshMergerWithMaterial : public Component {
public:
    DESCRIBED(SkinnedMeshMergerWithMaterial);

    void MergeSkinnedMeshesWithMaterials();

private:
    void WhenStarted() override { MergeSkinnedMeshesWithMaterials(); }
    void WhenDestroyed() override;

    std::vector<Weak<SkinnedMeshRenderer>> meshesToMerge;  ///< The first one's bones stand for all.
    bool keepOriginals = false;
    Weak<Shader> mergeShader;
    std::vector<Weak<Asset>> _made;
};

}  // namespace menu
