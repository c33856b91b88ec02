#pragma once

#include "engine/render/mesh.h"
#include "engine/render/renderer.h"

namespace engine {

/// Draws a mesh, each sub-mesh with the material of its slot. Further materials draw the last sub-mesh again.
class MeshRenderer : public Renderer {
public:
    DESCRIBED(MeshRenderer);

    Weak<Mesh> SharedMesh() const { return _mesh; }
    /// Forgets the simpler forms of the earlier mesh.
    void SetSharedMesh(Weak<Mesh> mesh);
    /// A simpler mesh with the same sub-meshes, for cameras that are further away than that. Add the nearest first.
    void AddFarMesh(Weak<Mesh> mesh, float distance);

    Bounds WorldBounds() const override;
    void Submit(RenderQueue& queue, const RenderQueue::Placement& place) override;

private:
    struct FarMesh {
        Weak<Mesh> Shape;
        float Distance = 0;
    };

    Mesh& MeshFrom(float distance) const;

    Weak<Mesh> _mesh;
    std::vector<FarMesh> _farMeshes;
};

}  // namespace engine
