#pragma once

#include <vector>

#include "engine/render/mesh.h"
#include "engine/render/mesh_renderer.h"
#include "race/layer.h"

namespace race {

/// The simpler forms of a car's meshes, which are drawn from afar.
class FarMeshes {
public:
    /// Renderers with the same mesh share its forms, and so their draw call.
    void AddTo(MeshRenderer& renderer);
    void DestroyAll();

private:
    struct Form {
        Weak<Mesh> Original;
        Weak<Mesh> Simpler;
        float Distance = 0;
    };

    std::vector<Form> _forms;
};

}  // namespace race
