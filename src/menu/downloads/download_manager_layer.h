#pragma once

#include <vector>

#include "engine/gui/controls/button.h"
#include "engine/gui/controls/toggle.h"
#include "menu/downloads/download_row.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// One tab of the download screen.
struct DownloadTab {
    DESCRIBED(DownloadTab);

    Weak<engine::Toggle> Toggle;
    Weak<CanvasGroup> Page;
    Weak<SceneObject> Rows;
    Weak<SceneObject> Marker;  ///< Shows while one of its bundles is being fetched.
};

/// Lists every downloadable bundle, lets the player start and stop them, and holds the permissions for each network.
class DownloadManagerLayer : public LayerBase {
public:
    DESCRIBED(DownloadManagerLayer);

    /// At each opening.
    void InitLayer() { SetDownloadButton(); }

    void HandleDownloadAllBtnClicked();
    void CloseDownloadManager();

private:
    void WhenStarted() override;
    void EachFrame() override;
    void WhenDestroyed() override;

    void BuildTab(BundleKind kind, std::string_view trackingKey);
    void HandleWifiToggleChanged(bool isOn);
    void HandleCellularToggleChanged(bool isOn);
    void ApplyPermission(Reachability network, bool isOn);
    void HandleDownloadRecommend();
    void OnDownloadFileStateChanged();
    void SetDownloadButton();
    void ShowNetworkUsing();
    void SetNetworkStatus(std::string_view term, Color color);

    std::vector<DownloadTab> _tabs;  ///< Maps, cars, others.
    Weak<FileItemScrollViewRow> fileItemScrollViewRowObj;
    Weak<Toggle> WifiToggle;
    Weak<Toggle> CellularToggle;
    Weak<Button> DownloadAllBtn;
    Weak<Text> connectText;
    Weak<Text> betweenText;
    Weak<Text> downloadPercentText;
    Color _connectedColor{0, 1, 0};
    Color _disconnectedColor{1, 0, 0};
};

}  // namespace menu
