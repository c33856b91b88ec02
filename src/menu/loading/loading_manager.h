#pragma once

#include "common/components/singleton.h"
#include "common/variables/variable_object.h"
#include "data/records/enums/social_enums.h"
#include "engine/animation/tween.h"
#include "engine/core/dictionary.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"
#include "services/user/load_scene_data.h"

namespace menu {

/// The screen behind which scenes change, on the persistent root. It provides `EventManager::LoadNewScene` and
/// `LoadTutorial`, and stays up until the menu or the match says that it has finished loading.
class LoadingManager : public MonoSingleton<LoadingManager> {
public:
    DESCRIBED(LoadingManager);

    void LoadNewSceneAsync(Shared<LoadSceneData> loadSceneData);
    /// Replaces the menu by the tutorial, without showing the screen.
    Task<> LoadTutorialScene();

    /// With no picture or no tip, the last one stays.
    Task<> ShowLoadingScene(Weak<Sprite> loadingImage, const String& tipKey);
    void ShowloadingTutorialScene();
    void ShowLoadingShowRoomScene();
    void HideLoadingScene();
    /// Fades out.
    void Hide();

    Event<> OnShowLoadingScene;

private:
    void WhenCreated() override;
    void WhenDisabled() override { _fadeTween.Kill(); }

    Task<> ULoadNewSceneAsync(Shared<LoadSceneData> request);
    /// Ends when the picture is there. Until then the player sees what was there before, but can't press it.
    Task<> Appear();
    void ShowTipPicture(Weak<Sprite> picture);
    Routine WaitHideLoadingScene();
    void OnGetNotificaton(NotificatonType type, String text);

    Weak<CanvasGroup> _canvasGroup;
    float _fadeOutBGDuration = 0.4f;
    Weak<StringVariable> _mapName;
    Weak<StringVariable> _layoutName;
    Weak<Image> loadingBg;
    Weak<Text> tipText;
    Weak<Text> _tutorialText;
    Weak<SceneObject> _loadingNewSceneUIs;
    Weak<SceneObject> _logo;  ///< Only the first showing has it.
    Weak<RectTransform> _tip;
    Weak<SceneObject> _skillIcon;
    Weak<Image> _skillImage;
    Dictionary<String, Weak<Sprite>> _skillDictionary;  ///< The pictures of tips, by their terms.
    std::vector<Weak<Sprite>> _showRoomLoadingResoucers;

    bool isLoadingTutorial = false;
    bool isExtenedPanel = false;
    Tween _fadeTween;
};

}  // namespace menu
