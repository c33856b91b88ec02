#pragma once

#include "engine/core/handler.h"
#include "engine/core/list.h"
#include "engine/core/string.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// Lists every bundle that can be downloaded.
Task<> ShowDownloadManagerLayer(Action<> onDone = {});

struct PopupDownloadResourceData {
    List<String> BundleNames;
    Action<> OnDownloadSuccessClick;                ///< The player goes on after a download that succeeded.
    Action<List<String>> OnCompleteDownloadBundle;  ///< The download has ended, well or not.
    bool IsPvPBundles = false;                      ///< Shows the tutorial's hands.
    Action<> OnClickClose;                          ///< The player goes on without, also after a failure.
    bool IsAutoDownload = false;                    ///< It starts by itself, and there is no close button.
};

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
