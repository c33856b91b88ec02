#pragma once

#include <vector>

#include "engine/render/mesh.h"
#include "engine/scene/component.h"

namespace engine {

/// Merges the scenery beneath it into one mesh for each square of ground and layer, with a draw call for each
/// material. The enabled mesh renderers that it takes are disabled, so moving them afterwards changes nothing. Those
/// with overrides or a blended material are left alone.
class StaticBatch : public Component {
public:
    DESCRIBED(StaticBatch);

    /// Happens by itself at the start. A later call merges what has been added since.
    void Merge();

private:
    void WhenStarted() override;
    void WhenDestroyed() override;

    float _cellSize = 120;  ///< Larger squares mean fewer draw calls, smaller ones less drawn out of sight.
    std::vector<Weak<Mesh>> _meshes;
};

}  // namespace engine
