#include "engine/content/scene_loading.h"

#include "engine/content/content.h"
#include "engine/content/content_loader.h"
#include "engine/content/object_builder.h"
#include "engine/core/asset.h"
#include "engine/core/describe.h"
#include "engine/platform/memory.h"

namespace engine {
namespace {

/// A scene as it is written, from which each load builds new objects.
class SceneDefinition : public Asset {
public:
    DESCRIBED(SceneDefinition);

    Node Roots;
    InlineAssets Inlined;
};

DESCRIBE(SceneDefinition);

LoadedContent LoadSceneDefinition(ContentEntry& entry, std::string_view /*part*/) {
    const auto definition = Asset::Create<SceneDefinition>();
    definition->Roots = std::move(entry.Data);
    return {definition};
}

const LoaderRegistration sceneLoader({EntryKind::Scene, &SceneDefinition::DescribedClass, LoadSceneDefinition});

Weak<SceneDefinition> RequireSceneDefinition(std::string_view key) {
    if (!Content::Has(key, EntryKind::Scene)) Content::ThrowNotFound(key, EntryKind::Scene);

    auto wanted = WantedType::Of<SceneDefinition>();
    wanted.Kind = EntryKind::Scene;
    return Content::FindAs(key, wanted).As<SceneDefinition>();
}

}  // namespace

Shared<SceneLoad> SceneLoad::Begin(std::string key, LoadMode mode) {
    const auto load = New<SceneLoad>(std::move(key), mode);
    load->_ready = load->Prepare();
    return load;
}

SceneLoad::~SceneLoad() {
    for (const auto& root : _roots) DestroyNow(root);
}

Task<Weak<Scene>> SceneLoad::Activate() {
    if (!_activation) _activation = ActivateWhenReady();
    return *_activation;
}

Task<> SceneLoad::Prepare() {
    co_await Content::ReadAhead({_key});
    RequireSceneDefinition(_key);
    _progress = ReadyProgress / 2;

    co_await NextFrame();
    _roots = Scenes::Build(_key);
    co_await Content::Settle();
    _progress = ReadyProgress;
}

Task<Weak<Scene>> SceneLoad::ActivateWhenReady() {
    co_await _ready;
    co_await NextFrame();
    _progress = 1;
    co_return Scenes::Activate(_key, _mode, std::exchange(_roots, {}));
}

Weak<Scene> Scenes::Load(std::string_view key, LoadMode mode) {
    return Activate(std::string(key), mode, Build(key));
}

Task<Weak<Scene>> Scenes::LoadAsync(std::string key, LoadMode mode) {
    return SceneLoad::Begin(std::move(key), mode)->Activate();
}

Task<bool> Scenes::UnloadAsync(std::string name) {
    co_await NextFrame();
    co_return Unload(name);
}

std::vector<Weak<SceneObject>> Scenes::Build(std::string_view key) {
    const auto definition = RequireSceneDefinition(key);
    Platform::MakeRoom();  // The earlier scene is still there, so that now the most is needed.
    ObjectBuilder builder(definition->Roots.Items());
    builder.Fill(&definition->Inlined);
    // A track's nodes take megabytes and are quickly read again. A definition with assets that are written in place
    // stays, because those are found by their nodes.
    if (definition->Inlined.empty()) Destroy(definition);
    return builder.Roots();
}

}  // namespace engine
