#include "menu/startup/scene_controllers.h"

#include "common/events/static_event_broker.h"
#include "common/text/ui_text_content.h"
#include "data/device/config.h"
#include "engine/content/scene_loading.h"
#include "engine/core/describe.h"
#include "engine/tasks/wait.h"
#include "menu/loading/open.h"
#include "menu/shared/events/screen_events.h"
#include "menu/shared/texts/startup_texts.h"
#include "menu/startup/first_screen.h"
#include "race/session/race_scenes.h"
#include "services/events/loading_events.h"
#include "services/voice/voice_chat_manager.h"
#include "ui/layers/full_screen_block.h"
#include "ui/popups/popup_ok_layer.h"

namespace menu {
namespace {

constexpr const char* IntroScene = "scene_Intro";
constexpr const char* PermissionScene = "scene_Permission";

}  // namespace

Task<> AddMenuScene() {
    return KeepTrying("Loading the menu",
                      [] { return Task<>(Scenes::LoadAsync(std::string(RaceScenes::Menu), LoadMode::Additive)); });
}

DESCRIBE(SceneIntroController, FIELD(versionTxt));
DESCRIBE(SceneFeatureController, FIELD(downLoadDataLayerObj), FIELD(unsafeobj));
DESCRIBE(ServerTimeUpdater);

Routine SceneIntroController::Start() {
    versionTxt->SetText(VersionLine(UITextContent::VersionEnglish()));
    Config::Current().IsPlayed = false;
    co_await NextFrame();

    Scenes::LoadAsync(PermissionScene, LoadMode::Additive);
    co_await NextFrame();
    co_await AddMenuScene();
    co_await NextFrame();

    Scenes::UnloadAsync(IntroScene);
    Scenes::UnloadAsync(PermissionScene);
}

void SceneFeatureController::WhenCreated() {
    for (const auto& object : unsafeobj) object->SetActive(false);
}

void SceneFeatureController::WhenStarted() {
    if (Config::Current().IsPlayed) {
        ShowDefaultLayer();
    } else {
        downLoadDataLayerObj->SetActive(true);
    }
    EventManager::OnDestroyDownloadDataLayer.Set(Bind(this, &SceneFeatureController::OnDestroyDownloadDataLayer));
    if (const auto voice = VoiceChatManager::Instance())
        voice->OnShowPopupOpenAppSettings += Bind(this, &SceneFeatureController::ShowOpenAppSettings);
}

Task<> SceneFeatureController::ShowDefaultLayer() {
    const auto block = FullScreenBlock::Instance();
    block->Lock();
    const bool isMenuReady = co_await ShowLayerDefaultOverride();
    if (block) block->Unlock();

    if (isMenuReady) Broker().OnCompleteLoadingMainMenu.Raise();
    for (const auto& object : unsafeobj) {
        if (object) object->SetActive(true);
    }
}

void SceneFeatureController::ShowOpenAppSettings(Action<> onOk) {
    ShowPopupOk({.Title = UITextContent::GetI2("Startup/AppSettings"),
                 .Content = UITextContent::GetI2("Startup/AllowMicrophone"),
                 .OkAction = [onOk] { onOk(); },
                 .OkButtonText = UITextContent::GetI2("ui_popup_yes"),
                 .CancelButtonText = UITextContent::GetI2("ui_popup_no")});
}

void ServerTimeUpdater::WhenEnabled() {
    EventManager::RequestCurrentTimeFromChatServer.CallIfSet();
}

}  // namespace menu
