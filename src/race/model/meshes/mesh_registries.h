#pragma once

#include "engine/core/dictionary.h"
#include "engine/core/list.h"
#include "engine/render/mesh.h"
#include "engine/render/mesh_renderer.h"
#include "race/layer.h"

namespace race {

/// A model's id in the registries: the identity of the transform of its `CarAppearance`.
using ModelId = Weak<Transform>;

/// The paintable meshes of the car models that the menu has made. A model's entry outlives it.
namespace MeshDictionary {
/// Adds to the model's list, or makes this very list the model's.
void AddListMesh(ModelId instanceID, List<Weak<Mesh>> meshes);
void AddListMesh(ModelId instanceID, const List<Weak<MeshRenderer>>& renderers);
void AddMesh(ModelId instanceID, Weak<Mesh> mesh);
void RemoveMesh(ModelId instanceID, Weak<Mesh> mesh);
/// Null for a model that never registered.
List<Weak<Mesh>> GetListMesh(ModelId key);
void ManualReload();
}  // namespace MeshDictionary

/// The same for their renderers.
namespace MeshRendererDictionary {
void AddListRenderer(ModelId instanceID, List<Weak<MeshRenderer>> renderers);
void AddRenderer(ModelId instanceID, Weak<MeshRenderer> renderer);
void RemoveRenderer(ModelId instanceID, Weak<MeshRenderer> renderer);
List<Weak<MeshRenderer>> GetListRenderer(ModelId key);
void ManualReload();
}  // namespace MeshRendererDictionary

namespace MeshExtensions {

/// Fills the lists with the active mesh renderers on and below a component that pass the filter, and with their meshes.
void GetAllMeshAndRenderers(const Component& component, const Handler<bool(const MeshRenderer&)>& filter,
                            List<Weak<Mesh>>& meshes, List<Weak<MeshRenderer>>& renderers);
/// All of them.
void GetAllMeshAndRenderers(const Component& component, List<Weak<Mesh>>& meshes, List<Weak<MeshRenderer>>& renderers);

}  // namespace MeshExtensions

/// Registers a menu car's paintable meshes and their renderers when it is created.
class CarAppearance : public Component {
public:
    DESCRIBED(CarAppearance);

private:
    void WhenCreated() override;
};

}  // namespace race
