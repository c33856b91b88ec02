#pragma once

#include "engine/gui/graphics/graphic.h"
#include "engine/render/mesh.h"

namespace engine {

/// Draws a mesh in the GUI, with its origin at the pivot and one unit to a unit.
class MeshGraphic : public Graphic {
public:
    DESCRIBED(MeshGraphic);
    MeshGraphic() : Graphic(false) {}

    Weak<Mesh> GetMesh() const { return _shape; }
    /// The vertices are copied, so set it again after changing them.
    void SetMesh(Weak<Mesh> mesh);
    void SetTexture(Weak<Texture> texture) { SetMeshValue(_texture, texture); }

private:
    void BuildMesh(GuiMesh& mesh, const Rect& area) override;

    Weak<Mesh> _shape;
    Weak<Texture> _texture;
};

}  // namespace engine
