/*
 * Runs the download screen: a tab with rows for each kind of bundle, a switch for each network,
 * and a status line. `WhenStarted` builds the tabs once and connects the events, while `InitLayer`
 * refreshes the download button at each opening. Changes reported by a row come back through
 * `OnDownloadFileStateChanged`, which recomputes the tab markers and the button from
 * `DownloadManager`. The switches are stored in `Config`, and they start or empty the queue only
 * for the network in use.
 */
#include "menu/downloads/download_manager_layer.h"

#include "common/text/text_extensions.h"
#include "data/config/bundle_queries.h"
#include "data/device/config.h"
#include "engine/content/terms.h"
#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"
#include "menu/downloads/open.h"
#include "menu/shared/events/screen_events.h"
#include "services/analytics/analytics.h"
#include "services/analytics/event_names.h"
#include "services/analytics/value_names.h"
#include "ui/basics/widget_tools.h"
#include "ui/layers/open_layer.h"

namespace menu {
namespace {

namespace Keys = FirebaseManager::ValueName;

constexpr std::pair<BundleKind, std::string_view> DownloadTabKinds[]{
    {BundleKind::Map, Keys::UI_DOWNLOADMANAGER_MAPS},
    {BundleKind::Car, Keys::UI_DOWNLOADMANAGER_CARS},
    {BundleKind::Other, Keys::UI_DOWNLOADMANAGER_OTHER}};

std::size_t TabIndex(BundleKind kind) {
    // Kinds count from 1 and tabs from 0, so the kind with value 1 takes `_tabs[0]`. A kind of
    // value 0 would wrap around to a huge index, which `at` rejects by throwing.
    return static_cast<std::size_t>(kind) - 1;
}

void TrackTap(std::string_view key) {
    FirebaseManager::UILogEvent(FirebaseManager::EventName::UI_DOWNLOADMANAGER, key);
}

bool IsBeingFetched(const Shared<FileInfo>& entry) {
    // Waiting in the queue is not enough: the file itself must be loading. `downloadFile` is read
    // only for queued entries.
    return entry->state == FileInfo::StateType::Queue && entry->downloadFile->State() == StateType::Loading;
}

}  // namespace

DESCRIBE(DownloadTab, FIELD(Toggle), FIELD(Page), FIELD(Rows), FIELD(Marker));
DESCRIBE(DownloadManagerLayer, FIELD(_tabs), FIELD(fileItemScrollViewRowObj), FIELD(WifiToggle), FIELD(CellularToggle),
         FIELD(DownloadAllBtn), FIELD(connectText), FIELD(betweenText), FIELD(downloadPercentText),
         FIELD(_connectedColor), FIELD(_disconnectedColor), METHOD(HandleDownloadAllBtnClicked),
         METHOD(CloseDownloadManager));

void DownloadManagerLayer::HandleDownloadAllBtnClicked() {
    HandleDownloadRecommend();
    TrackTap(Keys::UI_DOWNLOADMANAGER_DOWNLOAD_ALL);
}

void DownloadManagerLayer::CloseDownloadManager() {
    TrackTap(Keys::UI_DOWNLOADMANAGER_CLOSE);
    CloseTopLayer();
}

void DownloadManagerLayer::WhenStarted() {
    for (const auto& [kind, trackingKey] : DownloadTabKinds) BuildTab(kind, trackingKey);
    // The rows report later changes only, so markers and button get their first state here.
    OnDownloadFileStateChanged();

    // Both switches are set before their handlers are attached. The other way round, restoring the
    // stored values could store them again, touch the queue and log taps that nobody made.
    WifiToggle->SetIsOn(Config::GetWifiDownload());
    CellularToggle->SetIsOn(Config::GetCellularDownload());
    WifiToggle->OnValueChanged += Bind(this, &DownloadManagerLayer::HandleWifiToggleChanged);
    CellularToggle->OnValueChanged += Bind(this, &DownloadManagerLayer::HandleCellularToggleChanged);

    DownloadManager::Instance()->OnNetWorkChanged += Bind(this, &DownloadManagerLayer::ShowNetworkUsing);
    // The event tells of changes, so the present network has to be shown by hand once.
    ShowNetworkUsing();
}

void DownloadManagerLayer::EachFrame() {
    if (!IsActive()) return;

    const auto label = TorvicExtensions::ToUpperFirst(Terms::Get("ui_main_sidebar_download_downloaded"));
    // The cast cuts off the fraction: 99.9 reads 99%, and 100% appears only at the full value.
    const int percent = static_cast<int>(DownloadManager::Instance()->GetDownloadPercent());
    downloadPercentText->SetText(Format("{0}: {1}%", label, percent));
}

void DownloadManagerLayer::WhenDestroyed() {
    // The manager may already be gone when the layer is destroyed, hence the test.
    if (const auto downloader = DownloadManager::Instance()) downloader->CheckDownload();
}

void DownloadManagerLayer::BuildTab(BundleKind kind, std::string_view trackingKey) {
    const auto& tab = _tabs.at(TabIndex(kind));
    for (const auto& entry : DownloadManager::Instance()->GetItemDatas(kind)) {
        // Entries without a meta file in the config get no row, though they still count for the
        // tab's marker.
        if (!ConfigData::GetMetaFile(entry->bundleName)) continue;

        const auto row = Instantiate(fileItemScrollViewRowObj, tab.Rows);
        row->SetData(entry, kind);
        row->SocketO_DownloadFileStateChanged = Bind(this, &DownloadManagerLayer::OnDownloadFileStateChanged);
    }

    // The handler below runs on changes only, so the page is first matched to its toggle here.
    TUtilitis::SetActive(tab.Page, tab.Toggle->IsOn());
    // The page and the key are captured by value because the handler outlives this call. Switching
    // tabs turns one toggle off and another on, and only the one turned on is logged.
    tab.Toggle->OnValueChanged += [page = tab.Page, trackingKey](bool isOn) {
        TUtilitis::SetActive(page, isOn);
        if (isOn) TrackTap(trackingKey);
    };
}

void DownloadManagerLayer::HandleWifiToggleChanged(bool isOn) {
    Config::SetWifiDownload(isOn);
    ApplyPermission(Reachability::Lan, isOn);
    TrackTap(isOn ? Keys::UI_DOWNLOADMANAGER_WIFI_ON : Keys::UI_DOWNLOADMANAGER_WIFI_OFF);
}

void DownloadManagerLayer::HandleCellularToggleChanged(bool isOn) {
    Config::SetCellularDownload(isOn);
    ApplyPermission(Reachability::Carrier, isOn);
    TrackTap(isOn ? Keys::UI_DOWNLOADMANAGER_CELLULAR_ON : Keys::UI_DOWNLOADMANAGER_CELLULAR_OFF);
}

void DownloadManagerLayer::ApplyPermission(Reachability network, bool isOn) {
    // A switch for a network that is not in use changes the stored setting and nothing else:
    // turning cellular off while on Wi-Fi leaves the queue alone.
    if (Device::NetworkReachability() != network) return;

    if (isOn) {
        HandleDownloadRecommend();
    } else {
        DownloadManager::Instance()->RemoveQueueList();
    }
}

void DownloadManagerLayer::HandleDownloadRecommend() {
    const auto downloader = DownloadManager::Instance();
    // Goes through the entries of all kinds, not just those of the open tab.
    for (const auto& entry : downloader->AllEntries()) downloader->CheckDownload(entry, true);
}

void DownloadManagerLayer::OnDownloadFileStateChanged() {
    for (const auto& [kind, trackingKey] : DownloadTabKinds) {
        _tabs.at(TabIndex(kind)).Marker->SetActive(DownloadManager::Instance()->GetItemDatas(kind).Any(IsBeingFetched));
    }
    SetDownloadButton();
}

void DownloadManagerLayer::SetDownloadButton() {
    const bool isAllDone = DownloadManager::Instance()->CheckDowloadDoneAll();
    // Raised at every refresh that finds all done, including each opening of the layer, so its
    // handler must bear repeated calls.
    if (isAllDone) EventManager::CheckShowDownloadManager.CallIfSet();
    DownloadAllBtn->SetInteractable(!isAllDone);
}

void DownloadManagerLayer::ShowNetworkUsing() {
    const auto network = Device::NetworkReachability();
    // Being connected is not enough, the player must also allow that network. On a carrier with
    // cellular switched off, the last branch shows the "no internet" text in the disconnected
    // colour.
    if (network == Reachability::Carrier && Config::GetCellularDownload()) {
        SetNetworkStatus("ui_main_sidebar_download_cellular_connected", _connectedColor);
    } else if (network == Reachability::Lan && Config::GetWifiDownload()) {
        SetNetworkStatus("ui_main_sidebar_download_wifi_connected", _connectedColor);
    } else {
        SetNetworkStatus("ui_main_sidebar_download_no_internet", _disconnectedColor);
    }
}

void DownloadManagerLayer::SetNetworkStatus(std::string_view term, Color color) {
    connectText->SetText(TorvicExtensions::ToUpperFirst(Terms::Get(term)));
    for (const auto& text : {connectText, betweenText, downloadPercentText}) text->SetColor(color);
}

Task<> ShowDownloadManagerLayer(Action<> onDone) {
    // The setup callback runs at each opening, unlike `WhenStarted`, so the button is right even
    // if downloads finished while the screen was closed.
    return OpenLayer<DownloadManagerLayer>(
        ShowLayerData::NormalPopup(LayerType::DownloadManagerLayer),
        [](DownloadManagerLayer& layer) { layer.InitLayer(); }, std::move(onDone));
}

}  // namespace menu
