#pragma once

#include <vector>

#include "engine/core/dictionary.h"
#include "engine/core/string.h"
#include "engine/platform/device.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"
#include "net/download/file_info.h"
#include "ui/layers/layer_base.h"

namespace menu {

struct PopupDownloadResourceData {
    List<String> BundleNames;
    Action<> OnDownloadSuccessClick;                ///< The player goes on after a download that succeeded.
    Action<List<String>> OnCompleteDownloadBundle;  ///< The download has ended, well or not.
    bool IsPvPBundles = false;                      ///< Shows the tutorial's hands.
    Action<> OnClickClose;
    bool IsAutoDownload = false;  ///< It starts by itself, and there is no close button.
};

/// Offers the bundles that a feature lacks, shows their download, and says how that ended.
class PopupDownLoadResourcesLayer : public LayerBase {
public:
    DESCRIBED(PopupDownLoadResourcesLayer);

    enum class Step { Download, Downloading, Done, DownloadFalse };

    void SetupData(PopupDownloadResourceData data);
    bool IsDownloading() const { return _isOnDownloading; }

    Task<> ClickDownResources();
    void ClickStart();
    void ClickClose();
    /// For the back key, which has closed the popup already.
    void OnClosed() { Action<>(_data.OnClickClose)(); }

private:
    void ChangeStep(Step step);
    void OnDownloadError(Shared<FileInfo> entry);
    void HandlerNetworkChanged(Reachability reachability);
    void DownloadFalse();

    Dictionary<Step, Weak<SceneObject>> _panelStepDictionary;
    Weak<SceneObject> _closeBtn;
    Weak<SceneObject> _downloadBtn;
    std::vector<Weak<SceneObject>> _handTutorialActivatorsList;

    PopupDownloadResourceData _data;
    bool _isOnDownloading = false;
    bool _isDowloadFalse = false;
    bool showPopupError = true;  ///< Off while the last error's notice has not been answered.
};
DESCRIBED_ENUM(PopupDownLoadResourcesLayer::Step);

namespace PopupDownLoadResources {

/// Finishes when the popup shows, and does not wait for the download.
Task<> Show(PopupDownloadResourceData data);

}  // namespace PopupDownLoadResources

}  // namespace menu

namespace net::DownloadBundleHelper {

Task<> ShowDownloadPopup(List<String> bundleNames, Action<> onClickStart, Action<List<String>> onCompleteDownload,
                         Action<> onClickClose, bool isAutoDownload);
/// The form for online races.
Task<> ShowDownloadPopup(List<String> bundleNames, bool isPvPBundles, Action<> onClickStart,
                         Action<List<String>> onCompleteDownload);

}  // namespace net::DownloadBundleHelper
