#pragma once

#include "engine/render/skinned_mesh_renderer.h"
#include "race/layer.h"

namespace race {

/// Freezes a figure in the pose that it stands in, as a mesh that costs no bones. The figure itself is no longer drawn.
class SkinnedMeshBaker : public Component {
public:
    DESCRIBED(SkinnedMeshBaker);

    void BakeMesh();
    /// It lives as long as this.
    Weak<Mesh> GetBakedMesh();

private:
    void WhenCreated() override { BakeMesh(); }
    void WhenDestroyed() override { Destroy(_bakedMesh); }

    Weak<SkinnedMeshRenderer> _skinnedMeshRenderer;
    Weak<Mesh> _bakedMesh;
};

}  // namespace race
