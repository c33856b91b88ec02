#pragma once

#include <utility>

#include "engine/gui/graphics/mesh_graphic.h"
#include "ui/layer.h"

namespace ui {

/// A mesh in the GUI with a copy of its material, such as the road of a map that "ui_road" lights up to some point.
class UIMesh : public MeshGraphic {
public:
    DESCRIBED(UIMesh);

    void SetMeshRoadMap(Weak<Mesh> mesh) { SetMesh(mesh); }
    /// The local scale and the mesh.
    std::pair<Vector3, Weak<Mesh>> GetRoadMapData() const { return {GetTransform()->LocalScale(), GetMesh()}; }
    void UpdateRoadMapProgress(float value);
    /// Takes the mesh's vertices again, and gives the rectangle its size.
    void UpdateRenderer();
    void CreateRuntimeMaterial();

private:
    void WhenCreated() override { CreateRuntimeMaterial(); }
    void WhenEnabled() override;
    void WhenDestroyed() override { Destroy(_runtimeMaterial); }
    void EachFrame() override;

    bool updateUIMesh = false;  ///< For a mesh that changes in every frame.
    Weak<Material> _runtimeMaterial;
};

}  // namespace ui
