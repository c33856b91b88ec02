#include "engine/render/models/model_data.h"

#include <algorithm>

#include "engine/math/rotation.h"

namespace engine {

MeshData ModelData::Flattened() const {
    MeshData mesh;
    std::vector<Matrix4> matrices;
    std::vector<int> used;
    for (const Part& part : Parts) {
        const Matrix4 local = Trs(part.Position, part.Rotation, part.Scale);
        matrices.push_back(part.Parent == None ? local : matrices.at(part.Parent) * local);
        if (part.Shape == None) continue;

        const Shape& shape = Shapes.at(part.Shape);
        for (int subMesh = 0; const int surface : shape.Surfaces) {
            const auto slot = std::ranges::find(used, surface) - used.begin();
            if (slot == std::ssize(used)) used.push_back(surface);
            mesh.Append(shape.Geometry, subMesh++, matrices.back(), static_cast<int>(slot));
        }
    }
    return mesh;
}

}  // namespace engine
