#pragma once

#include "engine/render/mesh.h"

namespace engine {

/// Lets the triangles share the vertices that are the same in every way, and drops those that none uses.
void ShareVertices(MeshData& mesh);

}  // namespace engine
