#pragma once

#include <map>
#include <string>

#include "engine/content/content.h"
#include "engine/content/scene_loading.h"
#include "tests/support/engine_test.h"

namespace test {

/// An engine with the game's content and the galleries mounted, as far as they have been built, and content checks on.
/// A test adds its own content as YAML text, which may use the templates and the theme of both and of earlier calls.
/// Faulty text throws `ContentError`.
class ContentTest : public EngineTest {
protected:
    ContentTest() { MountBuiltContent(); }

    /// Needed again after `Restart`.
    static void MountBuiltContent();

    /// Compiles and mounts sources of any kind, from file name to text.
    static void AddContent(std::map<std::string, std::string> files);
    static void AddScenes(std::string yaml) { AddContent({{"test.scenes.yaml", std::move(yaml)}}); }
    static void AddTemplates(std::string yaml) { AddContent({{"test.templates.yaml", std::move(yaml)}}); }
    static void AddAssets(std::string yaml) { AddContent({{"test.assets.yaml", std::move(yaml)}}); }
    static void AddTerms(std::string yaml) { AddContent({{"test.terms.yaml", std::move(yaml)}}); }

    /// Brings one object, or a list of them, to life in a scene of its own, and gives the first.
    static engine::Weak<engine::SceneObject> LoadObjects(const std::string& yaml);

    /// The first T, active or not, on or under the object of that name or path in the loaded scenes. Throws if none.
    template <class T = engine::SceneObject>
    static engine::Weak<T> Named(std::string_view name) {
        const auto object = engine::Scenes::FindByName(name, engine::Inactive::Include);
        engine::Weak<T> found = object.As<T>();
        if (object && !found) found = object->FindInChildren<T>(engine::Inactive::Include);
        if (!found) engine::ThrowMissing(std::string(engine::TypeName<T>()) + " '" + std::string(name) + "'");
        return found;
    }
};

}  // namespace test
