#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/event.h"
#include "engine/scene/scene_object.h"

namespace engine {

enum class LoadMode {
    Single,    ///< Replaces every loaded scene.
    Additive,  ///< Joins them.
};

/// A loaded scene: the owner of a row of root objects.
class Scene : public Tracked {
public:
    Scene(std::string name, bool isLive) : _name(std::move(name)), _isLive(isLive) {}

    const std::string& Name() const { return _name; }
    std::vector<Weak<SceneObject>> Roots() const;

    /// Makes the object a root of this scene, with its local pose unchanged. A detached object comes to life.
    void Adopt(Weak<SceneObject> object);

private:
    friend class SceneObject;
    friend struct LoadedScenes;

    /// The owner of the trees that are in no scene.
    static Scene& Detached();

    void Fill(const std::vector<Weak<SceneObject>>& roots);
    static void Empty(const std::vector<Shared<Scene>>& scenes);

    std::string _name;
    bool _isLive;
    SceneObject::Siblings _roots;
};

/// The loaded scenes. Loading one by its key is the content system's job, and ends in `Activate`.
namespace Scenes {

/// Makes a scene of detached trees and brings it to life: components are created in the order of `roots`, depth first,
/// and each finds the whole scene in place. A single load destroys the old scenes first and becomes the active scene.
Weak<Scene> Activate(std::string name, LoadMode mode, const std::vector<Weak<SceneObject>>& roots);

/// Destroys the scene's objects inside the call. False when no scene has that name.
bool Unload(std::string_view name);

Weak<Scene> Named(std::string_view name);
/// In the order of loading, without the objects that are kept across loads.
std::vector<Weak<Scene>> Loaded();

/// Where new objects without a parent go. There always is one.
Weak<Scene> Active();
void SetActive(Weak<Scene> scene);

/// Lets the whole tree that the object is in survive scene loads.
void KeepAcrossLoads(Weak<SceneMember> object);

/// Raised after creation and enabling, before any start.
Event<Weak<Scene>, LoadMode>& OnLoaded();
/// Carries the scene's name, since the scene has gone.
Event<std::string>& OnUnloaded();

/// The roots of all loaded scenes, then those that are kept across loads.
std::vector<Weak<SceneObject>> Roots(Inactive inactive = Inactive::Include);

// Searches of everything that is loaded. They walk every object, so keep them out of per-frame code.

template <class T>
Weak<T> Find(Inactive inactive = Inactive::Skip) {
    for (const auto& root : Roots(inactive)) {
        if (const auto found = root->FindInChildren<T>(inactive)) return found;
    }
    return {};
}

template <class T>
std::vector<Weak<T>> FindAll(Inactive inactive = Inactive::Skip) {
    std::vector<Weak<T>> all;
    for (const auto& root : Roots(inactive)) {
        const auto found = root->FindAllInChildren<T>(inactive);
        all.insert(all.end(), found.begin(), found.end());
    }
    return all;
}

/// By name, or by the last names of its path, such as "Hud/Pause".
Weak<SceneObject> FindByName(std::string_view name, Inactive inactive = Inactive::Skip);
std::vector<Weak<SceneObject>> FindAllByName(std::string_view name, Inactive inactive = Inactive::Skip);
Weak<SceneObject> FindByTag(std::string_view tag);
std::vector<Weak<SceneObject>> FindAllByTag(std::string_view tag);

/// For the engine's shut-down: destroys every object, the kept and the detached ones too.
void DestroyEverything();

}  // namespace Scenes
}  // namespace engine
