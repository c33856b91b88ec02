/*
 * Holds the loaded scenes, brings detached trees to life in them and destroys them again. One
 * global `LoadedScenes` has the list and the active scene, plus two scenes outside the list: one
 * for trees that survive loads and one for detached trees. A single load empties and removes the
 * old scenes, fills the new one and then raises the event. Searches start from the roots of the
 * listed and the kept scenes, so detached trees are not found.
 */
#include "engine/scene/scene.h"

#include <algorithm>

#include "engine/core/global.h"
#include "engine/scene/transform.h"

namespace engine {

struct LoadedScenes {
    Weak<Scene> Add(std::string name, const std::vector<Weak<SceneObject>>& roots, bool makeActive) {
        const auto scene = All.emplace_back(New<Scene>(std::move(name), false));
        // Set before `Fill`, so that objects which its callbacks create without a parent go into
        // the new scene when it is the active one.
        if (makeActive || !Active) Active = scene;
        scene->Fill(roots);
        return scene;
    }

    // Taken by value, because a caller passes `All` itself, which shrinks below. The copy also
    // keeps the scenes alive while callbacks run.
    void Remove(std::vector<Shared<Scene>> scenes) {
        Scene::Empty(scenes);
        std::vector<std::string> names;
        for (const auto& scene : scenes) {
            // A callback during `Empty` may already have unloaded the scene. Then nothing is
            // erased here and its name is not announced twice.
            if (std::erase(All, scene) > 0) names.push_back(scene->Name());
        }
        scenes.clear();
        for (const auto& name : names) OnUnloaded.Raise(name);
    }

    void EmptyAll() {
        while (true) {  // Callbacks may make objects, and even a scene for them.
            auto scenes = All;
            scenes.push_back(Kept);
            if (std::ranges::all_of(scenes, [](const auto& scene) { return scene->_roots.empty(); })) break;
            Scene::Empty(scenes);
        }
        // Detached trees go last, so templates can still be cloned by the callbacks above.
        Scene::Empty({Detached});
    }

    std::vector<Shared<Scene>> All;
    Weak<Scene> Active;
    Shared<Scene> Kept = New<Scene>("KeptAcrossLoads", true);
    Shared<Scene> Detached = New<Scene>("Detached", false);
    Event<Weak<Scene>, LoadMode> OnLoaded;
    Event<std::string> OnUnloaded;
};

namespace {

template <class Predicate>
std::vector<Weak<SceneObject>> ObjectsWhere(Inactive inactive, Predicate matches) {
    std::vector<Weak<SceneObject>> found;
    // An object has one transform, since a second replaces the first, so this meets an object
    // once.
    for (const auto& transform : Scenes::FindAll<Transform>(inactive)) {
        if (matches(transform->GetObject())) found.push_back(transform->GetObject());
    }
    return found;
}

bool PathEndsWith(Weak<SceneObject> object, std::string_view path) {
    if (!object) return false;
    if (object->Name() == path) return true;

    // For "Hud/Pause" the object must be named "Pause" and its parent is then tested against
    // "Hud". The path may start below the root; running out of parents ends in the null check
    // above.
    const auto slash = path.rfind('/');
    return slash != std::string_view::npos && object->Name() == path.substr(slash + 1) &&
           PathEndsWith(object->Parent(), path.substr(0, slash));
}

Weak<SceneObject> FirstOrNone(const std::vector<Weak<SceneObject>>& objects) {
    return objects.empty() ? nullptr : objects.front();
}

}  // namespace

Scene& Scene::Detached() {
    return *Global<LoadedScenes>().Detached;
}

std::vector<Weak<SceneObject>> Scene::Roots() const {
    std::vector<Weak<SceneObject>> roots;
    for (const auto& root : _roots) roots.emplace_back(root.get());
    return roots;
}

void Scene::Adopt(Weak<SceneObject> object) {
    // Only a root stores its scene, so a child passes this test even when its tree is already
    // here, and it becomes a root.
    if (object->_scene != this && !object->_dying) object->MoveTo(nullptr, *this);
}

void Scene::Fill(const std::vector<Weak<SceneObject>>& roots) {
    // The scene is not live yet, so adopting creates no components. Next all flags are set, and
    // only then do callbacks run, so the first one already sees every root active.
    for (const auto& root : roots) Adopt(root);
    _isLive = true;
    for (const auto& root : _roots) root->RefreshActiveFlags();
    for (const auto& root : roots) {
        // A callback of an earlier root may have destroyed this one.
        if (root) root->SynchroniseSubtree();
    }
}

void Scene::Empty(const std::vector<Shared<Scene>>& scenes) {
    while (true) {  // Callbacks may make more objects.
        SceneObject::Siblings roots;
        // The roots of all the scenes go into one list, so objects in different scenes are torn
        // down together. The list shares ownership and is unaffected when `_roots` shrinks.
        for (const auto& scene : scenes) roots.insert(roots.end(), scene->_roots.begin(), scene->_roots.end());
        if (roots.empty()) return;
        SceneObject::TearDownTogether(roots);
    }
}

Weak<Scene> Scenes::Activate(std::string name, LoadMode mode, const std::vector<Weak<SceneObject>>& roots) {
    auto& scenes = Global<LoadedScenes>();
    // The trees in `roots` are still detached and belong to no listed scene, so this does not
    // touch them.
    if (mode == LoadMode::Single) scenes.Remove(scenes.All);

    const auto scene = scenes.Add(std::move(name), roots, mode == LoadMode::Single);
    scenes.OnLoaded.Raise(scene, mode);
    return scene;
}

bool Scenes::Unload(std::string_view name) {
    const auto scene = Named(name);
    if (!scene) return false;

    std::vector<Shared<Scene>> doomed{SharedFrom(&*scene)};
    Global<LoadedScenes>().Remove(std::move(doomed));
    return true;
}

Weak<Scene> Scenes::Named(std::string_view name) {
    // When two scenes share a name, the one loaded first is found, and `Unload` removes that one.
    for (const auto& scene : Global<LoadedScenes>().All) {
        if (scene->Name() == name) return scene;
    }
    return {};
}

std::vector<Weak<Scene>> Scenes::Loaded() {
    const auto& scenes = Global<LoadedScenes>().All;
    return {scenes.begin(), scenes.end()};
}

Weak<Scene> Scenes::Active() {
    auto& scenes = Global<LoadedScenes>();
    // Without an active scene the oldest loaded one takes over. If there is none, an empty live
    // scene is made, and `OnLoaded` is not raised for it.
    if (!scenes.Active) scenes.Active = scenes.All.empty() ? scenes.Add("Untitled", {}, true) : scenes.All.front();
    return scenes.Active;
}

void Scenes::SetActive(Weak<Scene> scene) {
    Global<LoadedScenes>().Active = &*scene;
}

void Scenes::KeepAcrossLoads(Weak<SceneMember> object) {
    // Adopting the object itself would cut it off from its parent, so its root moves. The kept
    // scene is live too, so the move does not disable anything.
    Global<LoadedScenes>().Kept->Adopt(object->GetObject()->Root());
}

Event<Weak<Scene>, LoadMode>& Scenes::OnLoaded() {
    return Global<LoadedScenes>().OnLoaded;
}

Event<std::string>& Scenes::OnUnloaded() {
    return Global<LoadedScenes>().OnUnloaded;
}

std::vector<Weak<SceneObject>> Scenes::Roots(Inactive inactive) {
    auto scenes = Loaded();
    scenes.emplace_back(Global<LoadedScenes>().Kept);

    std::vector<Weak<SceneObject>> roots;
    for (const auto& scene : scenes) {
        for (const auto& root : scene->Roots()) {
            if (inactive == Inactive::Include || root->IsActiveInHierarchy()) roots.push_back(root);
        }
    }
    return roots;
}

Weak<SceneObject> Scenes::FindByName(std::string_view name, Inactive inactive) {
    // Gathers every match before taking the first, so it costs as much as finding them all.
    return FirstOrNone(FindAllByName(name, inactive));
}

std::vector<Weak<SceneObject>> Scenes::FindAllByName(std::string_view name, Inactive inactive) {
    return ObjectsWhere(inactive, [&](Weak<SceneObject> object) { return PathEndsWith(object, name); });
}

Weak<SceneObject> Scenes::FindByTag(std::string_view tag) {
    return FirstOrNone(FindAllByTag(tag));
}

std::vector<Weak<SceneObject>> Scenes::FindAllByTag(std::string_view tag) {
    return ObjectsWhere(Inactive::Skip, [&](Weak<SceneObject> object) { return object->Tag() == tag; });
}

void Scenes::DestroyEverything() {
    Global<LoadedScenes>().EmptyAll();
}

}  // namespace engine
