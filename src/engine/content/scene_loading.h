#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/scene.h"
#include "engine/tasks/task.h"

namespace engine {

/// A scene that is loaded over the next frames and then held, detached, until it is activated. One that is dropped
/// unactivated never comes to life.
class SceneLoad : public Tracked {
public:
    /// `Progress` stays here while the scene is held.
    static constexpr float ReadyProgress = 0.9f;

    static Shared<SceneLoad> Begin(std::string key, LoadMode mode);

    SceneLoad(std::string key, LoadMode mode) : _key(std::move(key)), _mode(mode) {}
    ~SceneLoad() override;

    /// From 0 to 1, which it reaches with the activation.
    float Progress() const { return _progress; }
    /// Finishes when only the activation is left, or with the error of the load.
    Task<> Ready() const { return _ready; }
    /// Brings the scene to life on a later frame, once it is ready.
    Task<Weak<Scene>> Activate();

private:
    Task<> Prepare();
    Task<Weak<Scene>> ActivateWhenReady();

    std::string _key;
    LoadMode _mode;
    float _progress = 0;
    std::vector<Weak<SceneObject>> _roots;
    Task<> _ready;
    std::optional<Task<Weak<Scene>>> _activation;
};

// A scene is named by its key. An unknown key throws `KeyError` and faulty content `ContentError`; the loaded scenes
// are then untouched.
namespace Scenes {

/// Loads and activates inside the call.
Weak<Scene> Load(std::string_view key, LoadMode mode = LoadMode::Single);
Task<Weak<Scene>> LoadAsync(std::string key, LoadMode mode = LoadMode::Single);
/// Unloads on the next frame; false when no scene has that name by then.
Task<bool> UnloadAsync(std::string name);

/// The scene's objects, filled in but detached. They are the caller's to activate or destroy.
std::vector<Weak<SceneObject>> Build(std::string_view key);

}  // namespace Scenes
}  // namespace engine
