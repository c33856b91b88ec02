#include "engine/gui/graphics/mesh_graphic.h"

#include "engine/core/describe.h"

namespace engine {

DESCRIBE(MeshGraphic, FIELD(_shape).Named("mesh").Optional(), FIELD(_texture).Optional());

void MeshGraphic::SetMesh(Weak<Mesh> mesh) {
    _shape = mesh;
    MarkMeshDirty();
}

void MeshGraphic::BuildMesh(GuiMesh& mesh, const Rect&) {
    if (!_shape) return;

    const Vector4 kind(_texture || GetMaterial() ? VertexKind::Picture : VertexKind::Flat, 0, 0, 0);
    std::vector<DrawVertex> vertices;
    for (const Vertex& vertex : _shape->Data().Vertices) {
        vertices.push_back({vertex.Position, vertex.Uv, vertex.Tint.ToColor() * GetColor(), kind});
    }
    mesh.UseTextures(_texture);
    for (const auto& indices : _shape->Data().SubMeshes) mesh.Add(vertices, indices);
}

}  // namespace engine
