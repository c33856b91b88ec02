#pragma once

#include "menu/shared/tutorial_targets/target_ui_tutorial.h"
#include "menu/shell/shortcuts/event_banner_list.h"
#include "ui/layers/layer_base.h"

namespace menu {

/// The buttons beside the two main screens. Each opens one feature, if that is unlocked and has what it needs.
class ShortcutLayer : public LayerBase {
public:
    DESCRIBED(ShortcutLayer);

    void ShowLayer() override;
    void ShowPerformanceTest();

private:
    void WhenEnabled() override;
    void WhenStarted() override;
    void WhenDestroyed() override;

    void OnShowDailyMission();
    void OnShowFriend();
    void OnShowDailyGift();
    void OnShowMailBox();
    void OnShowDownloadManager();
    void OnShowSetting();
    void OnShowMarket();
    void OnOpenShowRoom();
    void OnShowCollection();

    bool NoInternet();
    void CheckShowDownloadManager();

    Weak<MM_ListEventPanel> _listEventPanel;
    Weak<SceneObject> ShowDownloadManager;     ///< Gone once everything is on the device.
    Weak<TargetUiTutorialTap> _questTutorial;  ///< On the quests' button.
    Weak<SceneObject> _performanceTestObject;  ///< A panel for testers, which waits for `ShowPerformanceTest`.
};

}  // namespace menu
