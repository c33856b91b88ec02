#include "menu/loading/loading_manager.h"

#include "common/events/static_event_broker.h"
#include "common/loading/loading_helper.h"
#include "common/time/delays.h"
#include "data/config/tutorial_queries.h"
#include "engine/animation/gui_tweens.h"
#include "engine/content/scene_loading.h"
#include "engine/content/terms.h"
#include "engine/core/describe.h"
#include "engine/gui/rect_transform.h"
#include "engine/math/random.h"
#include "engine/platform/memory.h"
#include "engine/render/camera.h"
#include "engine/render/encoded_texture.h"
#include "engine/render/sprite.h"
#include "engine/scene/hidden.h"
#include "engine/tasks/wait.h"
#include "engine/text/strings.h"
#include "menu/loading/open.h"
#include "menu/shared/events/screen_events.h"
#include "race/session/race_scenes.h"
#include "services/events/chat_events.h"
#include "services/events/loading_events.h"
#include "services/user/user_data.h"
#include "ui/popups/response_cover.h"

namespace menu {
namespace {

constexpr float HIGHT_INCREASE = 150;  ///< Of the tip's panel, for a picture.
constexpr float TutorialLingerSeconds = 1.5f;
constexpr int ShortestTip = 6;
constexpr const char* TutorialScene = "Tutorial";
constexpr const char* TutorialLayout = "01.02.15";

Task<> AddScene(std::string name) {
    return KeepTrying("Loading " + name, [name] { return LoadingHelper::LoadSceneAsync(name, LoadMode::Additive); });
}

/// The loading screen covers what they film, and the new scene needs the memory that it takes.
void StopCamerasOfScenes() {
    std::vector<Weak<Camera>> cameras;
    for (const auto& camera : Camera::All()) {
        if (std::ranges::count(Scenes::Loaded(), camera->GetObject()->GetScene()) > 0) cameras.push_back(camera);
    }
    for (const auto& camera : cameras) SetHidden(camera, true);
    Platform::MakeRoom();
}

}  // namespace

DESCRIBE(LoadingManager, FIELD(_canvasGroup), FIELD(_fadeOutBGDuration), FIELD(_mapName), FIELD(_layoutName),
         FIELD(loadingBg), FIELD(tipText), FIELD(_tutorialText), FIELD(_loadingNewSceneUIs), FIELD(_logo), FIELD(_tip),
         FIELD(_skillIcon), FIELD(_skillImage), FIELD(_skillDictionary), FIELD(_showRoomLoadingResoucers),
         FIELD(OnShowLoadingScene), METHOD(ShowloadingTutorialScene));

void LoadingManager::LoadNewSceneAsync(Shared<LoadSceneData> loadSceneData) {
    if (!loadSceneData) return Log::Error("LoadSceneData is null");

    UserData::Current().LoadSceneData = loadSceneData;
    ULoadNewSceneAsync(loadSceneData);
}

Task<> LoadingManager::LoadTutorialScene() {
    Log::Info("[LoadTutorial] set map and layout");
    _mapName->SetValue(ConfigData::GetTutorialMapName(1));
    _layoutName->SetValue(TutorialLayout);

    Log::Info("[LoadTutorial] Start load scene");
    co_await AddScene(TutorialScene);
    co_await Scenes::UnloadAsync(std::string(RaceScenes::Menu));
    Log::Info("[LoadTutorial] End load scene");
}

Task<> LoadingManager::ShowLoadingScene(Weak<Sprite> loadingImage, const String& tipKey) {
    isLoadingTutorial = false;
    if (!tipKey.IsNullOrEmpty()) {
        ShowTipPicture(_skillDictionary.GetOrDefault(tipKey));
        tipText->SetText(Terms::Get(tipKey));
    }
    if (loadingImage) loadingBg->SetSprite(loadingImage);

    _loadingNewSceneUIs->SetActive(true);
    tipText->GetObject()->SetActive(true);
    _tutorialText->GetObject()->SetActive(false);
    const Task<> appearing = Appear();
    OnShowLoadingScene.Raise();
    return appearing;
}

void LoadingManager::ShowloadingTutorialScene() {
    isLoadingTutorial = true;
    _loadingNewSceneUIs->SetActive(true);
    tipText->GetObject()->SetActive(false);
    _tutorialText->GetObject()->SetActive(true);
    Appear();
    OnShowLoadingScene.Raise();
}

void LoadingManager::ShowLoadingShowRoomScene() {
    _loadingNewSceneUIs->SetActive(false);
    if (const int count = static_cast<int>(_showRoomLoadingResoucers.size()); count > 0)
        loadingBg->SetSprite(_showRoomLoadingResoucers[count == 1 ? 0 : Random::Range(0, count - 1)]);
    Appear();
}

void LoadingManager::HideLoadingScene() {
    if (isLoadingTutorial) {
        Helper::Delay(this, TutorialLingerSeconds, [this] { GetObject()->SetActive(false); });
        return;
    }
    _loadingNewSceneUIs->SetActive(false);
    _logo->SetActive(false);
    if (IsActiveAndEnabled() && Strings::Length(tipText->GetText()) >= ShortestTip) {
        StartRoutine(WaitHideLoadingScene());
    } else {
        GetObject()->SetActive(false);
    }
}

void LoadingManager::Hide() {
    _fadeTween.Kill();
    _fadeTween = Tweens::Fade(_canvasGroup, 0, _fadeOutBGDuration).OnComplete(Bind(this, [this] {
        GetObject()->SetActive(false);
    }));
}

void LoadingManager::WhenCreated() {
    MonoSingleton::WhenCreated();
    if (!IsInstance()) return;

    HideLoadingScene();
    _logo->SetActive(true);
    Broker().OnCompleteLoadingMainMenu += Bind(this, &LoadingManager::HideLoadingScene);
    Broker().OnCompleteLoadingMatch += Bind(this, &LoadingManager::HideLoadingScene);
    EventManager::LoadNewScene.Set(Bind(this, &LoadingManager::LoadNewSceneAsync));
    EventManager::LoadTutorial.Set(Bind(this, &LoadingManager::LoadTutorialScene));
    EventManager::OnGetNotificaton += Bind(this, &LoadingManager::OnGetNotificaton);
}

Task<> LoadingManager::ULoadNewSceneAsync(Shared<LoadSceneData> request) {
    const ResponseCover cover;  // Until the old screens have gone, nobody gets elsewhere by them.
    co_await ShowLoadingScene(request->LoadingImage, request->Tip);
    if (request->LoadSceneMode == LoadMode::Single) StopCamerasOfScenes();
    co_await AddScene(request->SceneName);

    if (request->LoadSceneMode == LoadMode::Single) {
        std::vector<Task<>> unloads;
        for (const auto& scene : Scenes::Loaded()) {
            if (request->SceneName != scene->Name()) unloads.emplace_back(Scenes::UnloadAsync(scene->Name()));
        }
        co_await WhenAll(unloads);
    }
    co_await NextFrame();
    if (request->UnLoadMainMenu && request->SceneName != RaceScenes::Menu)
        co_await Scenes::UnloadAsync(std::string(RaceScenes::Menu));
}

Task<> LoadingManager::Appear() {
    // A hiding that is under way must not end this showing.
    StopRoutines();
    _fadeTween.Kill();
    _canvasGroup->SetAlpha(0);
    GetObject()->SetActive(true);
    if (const auto picture = loadingBg->GetSprite()->Source.As<EncodedTexture>()) co_await picture->SendAhead();
    _canvasGroup->SetAlpha(1);
}

void LoadingManager::ShowTipPicture(Weak<Sprite> picture) {
    const bool isShown = static_cast<bool>(picture);
    if (isShown) _skillImage->SetSprite(picture);
    _skillIcon->SetActive(isShown);
    if (std::exchange(isExtenedPanel, isShown) != isShown)
        _tip->SetSizeDelta(_tip->SizeDelta() + Vector2(0, isShown ? HIGHT_INCREASE : -HIGHT_INCREASE));
}

Routine LoadingManager::WaitHideLoadingScene() {
    ShowTipPicture(nullptr);
    co_await NextFrame();
    GetObject()->SetActive(false);
}

void LoadingManager::OnGetNotificaton(NotificatonType type, String text) {
    Log::Info("NotificatonType: {} - {}", EnumName(type), text.Str());
}

void ShowLoadingShowRoomScene() {
    if (const auto screen = LoadingManager::Instance()) screen->ShowLoadingShowRoomScene();
}

void HideLoadingScene() {
    if (const auto screen = LoadingManager::Instance()) screen->HideLoadingScene();
}

void FadeLoadingScene() {
    if (const auto screen = LoadingManager::Instance()) screen->Hide();
}

}  // namespace menu
