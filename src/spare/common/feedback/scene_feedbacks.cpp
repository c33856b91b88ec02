/*
 * Scene steps for a feedback sequence. Loading waits twice, first for the scene to be ready and
 * then for its activation, so the next step finds it alive.
 */
#include "spare/common/feedback/scene_feedbacks.h"

#include "engine/content/scene_loading.h"
#include "engine/core/describe.h"

namespace common {

DESCRIBE_ENUM(SceneLoadMode, Single, Additive);
DESCRIBE(FeedbackLoadScene, FIELD(_sceneName), FIELD(_passWhenError), FIELD(_loadMode));

Routine FeedbackLoadScene::Play() {
    const auto name = _sceneName->Value();
    try {
        const auto load =
            SceneLoad::Begin(name, _loadMode == SceneLoadMode::Single ? LoadMode::Single : LoadMode::Additive);
        co_await load->Ready();
        Log::Info("Loaded scene: {}", name);
        co_await load->Activate();
        // Success leaves here, so the waiting loop below is reached only after an error has been
        // logged.
        co_return;
    } catch (const Error& error) {
        Log::Error("Recheck map bundle {}\n{}", name, error.what());
    }
    while (!_passWhenError) co_await NextFrame();
}

DESCRIBE(FeedbackSetActiveScene, FIELD(_sceneName));

Routine FeedbackSetActiveScene::Play() {
    co_await NextFrame();
    Scenes::SetActive(Scenes::Named(_sceneName->Value()));
}

}  // namespace common
