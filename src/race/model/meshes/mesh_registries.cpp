/*
 * Keeps a list of paintable meshes and a list of their renderers for each car model, so that other
 * code can reach them by the model's transform alone. Both registries are global and run on the
 * same two templates, RegistryOf and Register. CarAppearance fills them when a model is created,
 * and the decal code reads the renderers back. Lists are shared handles, so one that is handed out
 * is the registered list, and changes to it show up here.
 */
#include "race/model/meshes/mesh_registries.h"

#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/scene/transform.h"
#include "race/model/paint/surface_renderers.h"

namespace race {
namespace {

template <class T>
Dictionary<ModelId, List<Weak<T>>>& RegistryOf() {
    // A local type is distinct for each T, so meshes and renderers get a dictionary each.
    struct Registry {
        Dictionary<ModelId, List<Weak<T>>> Models;
    };
    return Global<Registry>().Models;
}

template <class T>
void Register(ModelId model, List<Weak<T>> items) {
    // For a new model the list itself is stored, so what the caller adds to it later is registered
    // too.
    if (RegistryOf<T>().TryAdd(model, items)) return;
    // The copy matters when `items` is the registered list itself, which would otherwise grow
    // while it is walked. Registering [a, b] twice gives [a, b, a, b], as duplicates are kept.
    for (const auto& item : items.Copy()) RegistryOf<T>()[model].Add(item);
}

}  // namespace

void MeshDictionary::AddListMesh(ModelId instanceID, List<Weak<Mesh>> meshes) {
    Register(instanceID, meshes);
}

void MeshDictionary::AddListMesh(ModelId instanceID, const List<Weak<MeshRenderer>>& renderers) {
    // Gives one mesh for each renderer, so a mesh that two renderers share is listed twice.
    Register(instanceID, renderers.Select([](Weak<MeshRenderer> renderer) { return renderer->SharedMesh(); }));
}

void MeshDictionary::AddMesh(ModelId instanceID, Weak<Mesh> mesh) {
    Register<Mesh>(instanceID, {mesh});
}

void MeshDictionary::RemoveMesh(ModelId instanceID, Weak<Mesh> mesh) {
    // This reaches the registry because GetListMesh hands out the registered list and not a copy.
    GetListMesh(instanceID).Remove(mesh);
}

List<Weak<Mesh>> MeshDictionary::GetListMesh(ModelId key) {
    return RegistryOf<Mesh>().GetOrDefault(key);
}

void MeshDictionary::ManualReload() {
    RegistryOf<Mesh>().Clear();
}

void MeshRendererDictionary::AddListRenderer(ModelId instanceID, List<Weak<MeshRenderer>> renderers) {
    Register(instanceID, renderers);
}

void MeshRendererDictionary::AddRenderer(ModelId instanceID, Weak<MeshRenderer> renderer) {
    Register<MeshRenderer>(instanceID, {renderer});
}

void MeshRendererDictionary::RemoveRenderer(ModelId instanceID, Weak<MeshRenderer> renderer) {
    GetListRenderer(instanceID).Remove(renderer);
}

List<Weak<MeshRenderer>> MeshRendererDictionary::GetListRenderer(ModelId key) {
    return RegistryOf<MeshRenderer>().GetOrDefault(key);
}

void MeshRendererDictionary::ManualReload() {
    RegistryOf<MeshRenderer>().Clear();
}

void MeshExtensions::GetAllMeshAndRenderers(const Component& component,
                                            const Handler<bool(const MeshRenderer&)>& filter, List<Weak<Mesh>>& meshes,
                                            List<Weak<MeshRenderer>>& renderers) {
    // Both lists must exist. They are emptied and then filled in step, so entry i of one belongs
    // to entry i of the other.
    meshes.Clear();
    renderers.Clear();
    for (const auto& renderer : component.FindAllInChildren<MeshRenderer>()) {
        if (!filter(*renderer)) continue;
        meshes.Add(renderer->SharedMesh());
        renderers.Add(renderer);
    }
}

void MeshExtensions::GetAllMeshAndRenderers(const Component& component, List<Weak<Mesh>>& meshes,
                                            List<Weak<MeshRenderer>>& renderers) {
    GetAllMeshAndRenderers(component, [](const MeshRenderer&) { return true; }, meshes, renderers);
}

DESCRIBE(CarAppearance);

void CarAppearance::WhenCreated() {
    auto renderers = List<Weak<MeshRenderer>>::New();
    for (const auto& renderer : SurfaceRenderers::Paintable(*this).Live()) {
        // The registry holds mesh renderers only, so paintable ones of other kinds are left out.
        if (const auto withMesh = renderer.As<MeshRenderer>()) renderers.Add(withMesh);
    }
    MeshDictionary::AddListMesh(GetTransform(), renderers);
    MeshRendererDictionary::AddListRenderer(GetTransform(), renderers);
}

}  // namespace race
