#include "menu/shell/shortcuts/shortcut_layer.h"

#include "engine/core/describe.h"
#include "menu/downloads/open.h"
#include "menu/friends/open.h"
#include "menu/market/open.h"
#include "menu/progression/open.h"
#include "menu/settings/open.h"
#include "menu/shared/bundles/missing_bundles.h"
#include "menu/shared/events/screen_events.h"
#include "menu/shared/events/tutorial_controls.h"
#include "menu/shared/locks/lock_tab.h"
#include "menu/showroom/open.h"
#include "net/download/download_manager.h"
#include "net/store/player.h"
#include "services/analytics/analytics.h"
#include "ui/popups/no_internet.h"
#include "ui/setters/safe_setters.h"

namespace menu {
namespace {

void TrackShortcut(std::string_view name) {
    FirebaseManager::FirebaseUITrackingLog("ui_mainmenu", "ui_mainmenu_sidebar_" + std::string(name));
}

}  // namespace

DESCRIBE(ShortcutLayer, FIELD(_listEventPanel), FIELD(ShowDownloadManager), FIELD(_questTutorial),
         FIELD(_performanceTestObject).Optional(), METHOD(ShowPerformanceTest), METHOD(OnShowDailyMission),
         METHOD(OnShowFriend), METHOD(OnShowDailyGift), METHOD(OnShowMailBox), METHOD(OnShowDownloadManager),
         METHOD(OnShowSetting), METHOD(OnShowMarket), METHOD(OnOpenShowRoom), METHOD(OnShowCollection));

void ShortcutLayer::ShowLayer() {
    LayerBase::ShowLayer();
    _listEventPanel->InitListEventData();
}

void ShortcutLayer::ShowPerformanceTest() {
    QuorUtils::TrySetActive(_performanceTestObject, true);
}

void ShortcutLayer::WhenEnabled() {
    QuorUtils::TrySetActive(_performanceTestObject, false);
}

void ShortcutLayer::WhenStarted() {
    EventManager::GetButtonQuestTutorial.Set(Bind(this, [this] { return _questTutorial; }));
    EventManager::CheckShowDownloadManager.Set(Bind(this, &ShortcutLayer::CheckShowDownloadManager));
}

void ShortcutLayer::WhenDestroyed() {
    EventManager::GetButtonQuestTutorial.Clear();
    EventManager::CheckShowDownloadManager.Clear();
}

void ShortcutLayer::CheckShowDownloadManager() {
    ShowDownloadManager->SetActive(!DownloadManager::Instance()->CheckDowloadDoneAll());
}

/// While the quests' tutorial runs, the popup's button goes on with that.
bool ShortcutLayer::NoInternet() {
    return NoInternetHelper::CheckNoInternet({}, {}, [quests = _questTutorial] {
        if (quests) quests->BridgeAction();
    });
}

void ShortcutLayer::OnShowDailyMission() {
    if (NoInternet() || LockTab::TellIfLocked(LockTab::Tab::DailyQuest)) return;
    ShowDailyMissionLayer();
    TrackShortcut("dailyquest");
}

void ShortcutLayer::OnShowFriend() {
    if (NoInternet()) return;
    ShowFriendLayer();
    TrackShortcut("friend");
}

void ShortcutLayer::OnShowDailyGift() {
    ShowDailyGiftLayer();
    TrackShortcut("dailygift");
}

void ShortcutLayer::OnShowMailBox() {
    if (NoInternet()) return;
    ShowMailBoxLayer();
    TrackShortcut("mail");
}

void ShortcutLayer::OnShowDownloadManager() {
    if (NoInternet()) return;
    ShowDownloadManagerLayer();
    TrackShortcut("download");
}

void ShortcutLayer::OnShowSetting() {
    ShowSettingLayer();
    TrackShortcut("setting");
}

void ShortcutLayer::OnShowMarket() {
    if (LockTab::TellIfLocked(LockTab::Tab::Market) || NoInternetHelper::CheckNoInternet() ||
        OfferDownload(MissingBundlesOfAllCars({"video"}), Bind(this, &ShortcutLayer::OnShowMarket)))
        return;

    ShowMarketLayer();
    TrackShortcut("market");
}

void ShortcutLayer::OnOpenShowRoom() {
    if (LockTab::TellIfLocked(LockTab::Tab::Showroom) || NoInternetHelper::CheckNoInternet() ||
        OfferDownload(MissingBundlesOfAllCars({"video", "Showroom"}), Bind(this, &ShortcutLayer::OnOpenShowRoom)))
        return;

    ShowRoomUtilities::OnGotoShowRoom(DataManagerStatic::AccountID(), true);
}

void ShortcutLayer::OnShowCollection() {
    if (!LockTab::TellIfLocked(LockTab::Tab::Collection)) ShowGalleryLayer();
}

}  // namespace menu
