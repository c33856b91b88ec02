/*
 * Asks for, runs and reports a download of named bundles in a popup with one panel per `Step`.
 * `SetupData` either joins the running download or makes a new `Download`, the shared record of
 * the request's data and its running and failed flags. `ClickDownResources` holds on to its own
 * record across the wait, so the popup can be set up for another request meanwhile; only the
 * record still in `_download` may change the panel. Leaving goes through `ClosePopupThen`, which
 * closes the popup before the follow-up action runs.
 */
#include "menu/downloads/download_popup.h"

#include "data/config/config_store.h"
#include "engine/core/describe.h"
#include "net/download/download_bundle_helper.h"
#include "net/download/download_manager.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/popup_ok_helper.h"

namespace menu {
namespace {

/// Closes the popup, unless the back key has done so already, and then runs the action.
void ClosePopupThen(Action<> action) {
    // Without this test, a popup that is already closed would make `CloseTopLayer` close whatever
    // lies beneath it.
    const auto top = LayerManager::Instance()->GetLastStackLayerType();
    if (top.Contains(LayerType::PopupDownloadResourcesLayer)) CloseTopLayer();
    action();
}

}  // namespace

DESCRIBE_ENUM(PopupDownLoadResourcesLayer::Step, Download, Downloading, Done, DownloadFalse);
DESCRIBE(PopupDownLoadResourcesLayer, FIELD(_panelStepDictionary), FIELD(_closeBtn), FIELD(_downloadBtn),
         FIELD(_handTutorialActivatorsList), METHOD(ClickDownResources), METHOD(ClickStart), METHOD(ClickClose),
         METHOD(OnClosed));

void PopupDownLoadResourcesLayer::SetupData(PopupDownloadResourceData data) {
    // Joins the running download only if it covers every requested name. With {a, b} running, a
    // request for {b} joins it, while {b, c} gets a new record.
    const bool isOnItsWay = IsDownloading() && !data.BundleNames.Any([this](const String& name) {
        return !_download->Data.BundleNames.Contains(name);
    });
    if (!isOnItsWay) _download = New<Download>();
    if (isOnItsWay) data.BundleNames = _download->Data.BundleNames;  // The rest comes too.
    // When joining, this replaces the callbacks in the shared record, so the running download will
    // report to the latest caller.
    _download->Data = std::move(data);
    const auto& shown = _download->Data;
    for (const auto& hand : _handTutorialActivatorsList) hand->SetActive(shown.IsPvPBundles);
    ChangeStep(isOnItsWay ? Step::Downloading : Step::Download);
    _closeBtn->SetActive(!shown.IsAutoDownload);
    _downloadBtn->SetActive(!shown.IsAutoDownload);
    if (shown.IsAutoDownload) ClickDownResources();
}

Task<> PopupDownLoadResourcesLayer::ClickDownResources() {
    // `_download` may point to another request by the time the wait ends.
    const auto download = _download;
    if (ConfigData::NoInternet()) {
        // Captures the record and not the popup, which is closed before this runs.
        const Action<> goOn = [download] { download->GoOnWithout(); };
        ClosePopupThen([goOn] { NoInternetHelper::CheckNoInternet({}, {}, goOn); });
        co_return;
    }
    download->IsRunning = true;
    download->HasFailed = false;
    ChangeStep(Step::Downloading);

    const auto downloader = DownloadManager::Instance();
    const Action<Shared<FileInfo>> onError =
        Bind(this, [this, download](Shared<FileInfo> entry) { OnDownloadError(download, entry); });
    const Action<Reachability> onNetworkChanged = Bind(this, [this, download](Reachability reachability) {
        if (reachability == Reachability::None) DownloadFalse(download);
    });
    // Attached before the download starts, so that early errors are heard too.
    downloader->DownloadError += onError;
    co_await downloader->DownloadBundle(download->Data.BundleNames, onNetworkChanged);
    // Comes before the `IsAlive` test, so the handler is removed even if the popup has been
    // destroyed during the wait.
    downloader->DownloadError -= onError;
    if (!IsAlive()) co_return;

    download->IsRunning = false;
    // Runs after a failed download as well, with the full list of requested names.
    download->Data.OnCompleteDownloadBundle(download->Data.BundleNames);
    const bool hasAll = DownloadBundleHelper::FilterMissingBundles(download->Data.BundleNames).IsEmpty();
    // Done needs both: no bundle missing now, and no error or lost network on the way.
    if (download == _download) ChangeStep(hasAll && !download->HasFailed ? Step::Done : Step::DownloadFalse);
}

void PopupDownLoadResourcesLayer::ClickStart() {
    ClosePopupThen(_download->Data.OnDownloadSuccessClick);
}

void PopupDownLoadResourcesLayer::ClickClose() {
    ClosePopupThen([download = _download] { download->GoOnWithout(); });
}

void PopupDownLoadResourcesLayer::ChangeStep(Step step) {
    for (const auto& [itsStep, panel] : _panelStepDictionary) panel->SetActive(itsStep == step);
    Log::Info("{}", EnumName(step));
}

void PopupDownLoadResourcesLayer::OnDownloadError(Shared<Download> download, Shared<FileInfo> entry) {
    // The event can bring errors of other downloads, so the bundle must belong to this one.
    // `showPopupError` lets one error through until `goOn` sets it again, so several failing
    // bundles raise one message.
    if (!showPopupError || download != _download || !download->Data.BundleNames.Contains(entry->bundleName)) return;

    showPopupError = false;
    DownloadFalse(download);
    const Action<> goOn = Bind(this, [this, download] {
        showPopupError = true;
        download->GoOnWithout();
    });
    // Here `goOn` is handed to the connection popup, whereas the update notice below does not hold
    // it back: it runs right after that popup is requested.
    if (!entry->needsNewerGame)
        return ClosePopupThen([goOn] { NoInternetHelper::CheckNoInternet({}, {}, goOn, true); });
    ClosePopupThen([] { PopupOkHelper::ShowPopupUpdate("Downloads/NeedsNewerGame"); });
    goOn();
}

void PopupDownLoadResourcesLayer::DownloadFalse(Shared<Download> download) {
    download->IsRunning = false;
    // Stays set until the next start, so the end of the wait cannot turn a failed download into a
    // done one.
    download->HasFailed = true;
    if (download == _download) ChangeStep(Step::DownloadFalse);
}

Task<> PopupDownLoadResources::Show(PopupDownloadResourceData data) {
    return OpenLayer<PopupDownLoadResourcesLayer>(ShowLayerData::NormalPopup(LayerType::PopupDownloadResourcesLayer),
                                                  [data](PopupDownLoadResourcesLayer& layer) { layer.SetupData(data); },
                                                  {});
}

}  // namespace menu

namespace net::DownloadBundleHelper {

Task<> ShowDownloadPopup(List<String> bundleNames, Action<> onClickStart, Action<List<String>> onCompleteDownload,
                         Action<> onClickClose, bool isAutoDownload) {
    // The order differs from the parameters: the data takes the PvP flag, false here, between the
    // completion and close actions.
    return menu::PopupDownLoadResources::Show(
        {bundleNames, onClickStart, onCompleteDownload, false, onClickClose, isAutoDownload});
}

Task<> ShowDownloadPopup(List<String> bundleNames, bool isPvPBundles, Action<> onClickStart,
                         Action<List<String>> onCompleteDownload) {
    // The close action and the automatic start are left at their defaults.
    return menu::PopupDownLoadResources::Show({bundleNames, onClickStart, onCompleteDownload, isPvPBundles});
}

}  // namespace net::DownloadBundleHelper
