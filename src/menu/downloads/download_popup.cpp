#include "menu/downloads/download_popup.h"

#include "data/config/config_store.h"
#include "engine/core/describe.h"
#include "net/download/download_bundle_helper.h"
#include "net/download/download_manager.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/no_internet.h"

namespace menu {
namespace {

/// The back key may have closed it already.
void ClosePopupThen(Action<> action) {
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
    _data = std::move(data);
    for (const auto& hand : _handTutorialActivatorsList) hand->SetActive(_data.IsPvPBundles);
    ChangeStep(_isOnDownloading ? Step::Downloading : Step::Download);
    _closeBtn->SetActive(!_data.IsAutoDownload);
    _downloadBtn->SetActive(!_data.IsAutoDownload);
    if (_data.IsAutoDownload) ClickDownResources();
}

Task<> PopupDownLoadResourcesLayer::ClickDownResources() {
    if (ConfigData::NoInternet()) {
        ClosePopupThen([] { NoInternetHelper::CheckNoInternet(); });
        co_return;
    }
    ChangeStep(Step::Downloading);
    _isOnDownloading = true;
    _isDowloadFalse = false;

    const auto downloader = DownloadManager::Instance();
    const Action<Shared<FileInfo>> onError = Bind(this, &PopupDownLoadResourcesLayer::OnDownloadError);
    downloader->DownloadError += onError;
    co_await downloader->DownloadBundle(_data.BundleNames,
                                        Bind(this, &PopupDownLoadResourcesLayer::HandlerNetworkChanged));
    downloader->DownloadError -= onError;
    if (!IsAlive()) co_return;

    _data.OnCompleteDownloadBundle(_data.BundleNames);
    _isOnDownloading = false;
    const bool hasAll = DownloadBundleHelper::FilterMissingBundles(_data.BundleNames).IsEmpty();
    ChangeStep(hasAll && !_isDowloadFalse ? Step::Done : Step::DownloadFalse);
}

void PopupDownLoadResourcesLayer::ClickStart() {
    ClosePopupThen(_data.OnDownloadSuccessClick);
}

void PopupDownLoadResourcesLayer::ClickClose() {
    ClosePopupThen(_data.OnClickClose);
}

void PopupDownLoadResourcesLayer::ChangeStep(Step step) {
    for (const auto& [itsStep, panel] : _panelStepDictionary) panel->SetActive(itsStep == step);
    Log::Info("{}", EnumName(step));
}

void PopupDownLoadResourcesLayer::OnDownloadError(Shared<FileInfo> entry) {
    if (!showPopupError || !_data.BundleNames.Contains(entry->bundleName)) return;

    showPopupError = false;
    DownloadFalse();
    const Action<> allowNext = Bind(this, [this] { showPopupError = true; });
    ClosePopupThen([allowNext] { NoInternetHelper::CheckNoInternet({}, {}, allowNext, true); });
}

void PopupDownLoadResourcesLayer::HandlerNetworkChanged(Reachability reachability) {
    if (reachability == Reachability::None) DownloadFalse();
}

void PopupDownLoadResourcesLayer::DownloadFalse() {
    _isOnDownloading = false;
    _isDowloadFalse = true;
    ChangeStep(Step::DownloadFalse);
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
    return menu::PopupDownLoadResources::Show(
        {bundleNames, onClickStart, onCompleteDownload, false, onClickClose, isAutoDownload});
}

Task<> ShowDownloadPopup(List<String> bundleNames, bool isPvPBundles, Action<> onClickStart,
                         Action<List<String>> onCompleteDownload) {
    return menu::PopupDownLoadResources::Show({bundleNames, onClickStart, onCompleteDownload, isPvPBundles});
}

}  // namespace net::DownloadBundleHelper
