#pragma once

#include <utility>
#include <vector>

#include "engine/core/dictionary.h"
#include "engine/core/string.h"
#include "engine/platform/device.h"
#include "engine/tasks/task.h"
#include "menu/downloads/open.h"
#include "net/download/file_info.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// Offers the bundles that a feature lacks, shows their download, and says how that ended.
class PopupDownLoadResourcesLayer : public LayerBase {
public:
    DESCRIBED(PopupDownLoadResourcesLayer);

    enum class Step { Download, Downloading, Done, DownloadFalse };

    void SetupData(PopupDownloadResourceData data);
    bool IsDownloading() const { return _download && _download->IsRunning; }

    Task<> ClickDownResources();
    void ClickStart();
    void ClickClose();
    /// For the back key, which has closed the popup already.
    void OnClosed() { _download->GoOnWithout(); }

private:
    /// What the popup was opened for. A download that runs on is not that of another feature's popup.
    struct Download {
        /// Only once: it may fail after the player has closed the popup.
        void GoOnWithout() { std::exchange(Data.OnClickClose, {})(); }

        PopupDownloadResourceData Data;
        bool IsRunning = false;
        bool HasFailed = false;
    };

    void ChangeStep(Step step);
    void OnDownloadError(Shared<Download> download, Shared<FileInfo> entry);
    void DownloadFalse(Shared<Download> download);

    Dictionary<Step, Weak<SceneObject>> _panelStepDictionary;
    Weak<SceneObject> _closeBtn;
    Weak<SceneObject> _downloadBtn;
    std::vector<Weak<SceneObject>> _handTutorialActivatorsList;

    Shared<Download> _download;
    bool showPopupError = true;  ///< Off while the last error's notice has not been answered.
};
DESCRIBED_ENUM(PopupDownLoadResourcesLayer::Step);

}  // namespace menu
