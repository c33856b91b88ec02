#pragma once

#include "engine/render/skinned_mesh.h"

namespace engine {

/// Lets the triangles share the vertices that are the same in every way, and drops those that none uses. `bones` may be
/// empty.
void ShareVertices(MeshData& mesh, std::vector<VertexBones>& bones);

}  // namespace engine
