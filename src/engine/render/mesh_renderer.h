#pragma once

#include "engine/render/mesh.h"
#include "engine/render/renderer.h"

namespace engine {

/// Draws a mesh, each sub-mesh with the material of its slot. Further materials draw the last sub-mesh again.
class MeshRenderer : public Renderer {
public:
    DESCRIBED(MeshRenderer);

    Weak<Mesh> SharedMesh() const { return _mesh; }
    void SetSharedMesh(Weak<Mesh> mesh);
    /// A simpler mesh with the same sub-meshes, for cameras that are further away than that.
    void SetFarMesh(Weak<Mesh> mesh, float distance);

    Bounds WorldBounds() const override;
    void Submit(RenderQueue& queue, const RenderQueue::Placement& place) override;

private:
    Weak<Mesh> _mesh;
    Weak<Mesh> _farMesh;
    float _farDistance = 0;
};

}  // namespace engine
