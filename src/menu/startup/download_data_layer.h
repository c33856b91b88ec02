#pragma once

#include <vector>

#include "common/variables/variable_object.h"
#include "data/records/enums/app_enums.h"
#include "engine/content/asset_reference.h"
#include "engine/gui/text/font.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/task.h"
#include "engine/tasks/wait.h"
#include "menu/layer.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// The start-up screen. Its creation runs the start-up sequence: versions, design files, account, downloader, device
/// settings, and at last the first screen or the tutorial. After an error the player may run it again.
class DownloadDataLayer : public LayerBase {
public:
    DESCRIBED(DownloadDataLayer);

    /// For the loading bar. It ends a little above 1.
    float CurrentProgress() const { return _progress; }

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    Task<> Run();
    /// Once more with the built-in design when it fails with another one, since that may make no sense.
    Task<> Start();
    Task<> Init();
    void BeginReports();
    Task<> InitAPI();
    /// False for a banned account. Throws when there is no player to go on with.
    Task<bool> GetAccount();
    Task<> GetOtherPlayerData();
    void InitDownloadManager();
    void StartChatServer();
    void LoadCameraModeDataConfig();
    Task<> OpenGame();
    void LoadTutorial();
    Task<> ShowDefaultLayer();

    /// Moves the bar on and reports the step, then pauses.
    Wait EndStep(LoadingStep step, std::string_view analyticsStep = {});
    Wait Pause() const;
    /// Tells the server, once that has acknowledged every earlier step.
    void Report(LoadingStep step);
    void SendLoadingFinalToServer();
    void BundleDownloading(bool isDownloading) { loadingObj->SetActive(!isDownloading); }

    Weak<Text> versionTxt;
    Weak<SceneObject> loadingObj;  ///< Gives way while bundles are fetched.
    Weak<SceneObject> tutorialTextObj;
    Weak<IntegerVariable> _cameraModeDataConfig;
    std::vector<Weak<SceneObject>> unsafeobj;  ///< Switched on once the first screen shows.
    std::vector<Weak<Font>> FontAssets;
    std::vector<AssetReference> FontAssetReferenceTs;
    bool isDestroyLayer = true;

    bool _isAccountRefused = false;  ///< By the server, whatever the design.
    float _progress = 0;
    int logCount = 0;  ///< Reports that the server has acknowledged.
    bool done = false;
};

}  // namespace menu
