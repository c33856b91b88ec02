#pragma once

#include <vector>

#include "engine/gui/text/text.h"
#include "engine/scene/component.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

Task<> AddMenuScene();

/// In the first scene: shows the version while the menu scene loads, and then makes way for it.
class SceneIntroController : public Component {
public:
    DESCRIBED(SceneIntroController);

private:
    void WhenStarted() override { StartRoutine(Start()); }

    Routine Start();

    Weak<Text> versionTxt;
};

/// In the menu scene: runs start-up at the first entry, and opens the remembered screen at each later one.
class SceneFeatureController : public Component {
public:
    DESCRIBED(SceneFeatureController);

private:
    void WhenCreated() override;
    void WhenStarted() override;

    Task<> ShowDefaultLayer();
    void ShowOpenAppSettings(Action<> onOk);
    void OnDestroyDownloadDataLayer() { Destroy(downLoadDataLayerObj); }

    Weak<SceneObject> downLoadDataLayerObj;    ///< Inactive in the scene.
    std::vector<Weak<SceneObject>> unsafeobj;  ///< Kept inactive until the first screen is ready.
};

/// Asks the social server for the time whenever it is enabled.
class ServerTimeUpdater : public Component {
public:
    DESCRIBED(ServerTimeUpdater);

private:
    void WhenEnabled() override;
};

}  // namespace menu
