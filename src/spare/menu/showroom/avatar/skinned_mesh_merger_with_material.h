#pragma once

#include "engine/render/skinned_mesh_renderer.h"
#include "menu/layer.h"

namespace menu {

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
