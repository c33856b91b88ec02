#include "menu/shell/bars/bottom_bar.h"

#include <algorithm>
#include <utility>

#include "common/text/ui_text_content.h"
#include "data/config/config_store.h"
#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/gui/layout/safe_area.h"
#include "menu/campaign/open.h"
#include "menu/downloads/open.h"
#include "menu/garage/open.h"
#include "menu/shared/bundles/missing_bundles.h"
#include "menu/shared/events/bar_events.h"
#include "menu/shared/events/mark_events.h"
#include "menu/shared/events/tutorial_controls.h"
#include "menu/shared/events/tutorial_events.h"
#include "menu/shared/locks/lock_tab.h"
#include "menu/shared/marks/customize_notify_control.h"
#include "menu/shared/marks/notify_blueprint_control.h"
#include "menu/shell/open.h"
#include "menu/shop/open.h"
#include "menu/showroom/open.h"
#include "menu/workshop/open.h"
#include "net/download/download_bundle_helper.h"
#include "net/download/download_manager.h"
#include "net/store/economy/rewards.h"
#include "net/store/garage/accessories.h"
#include "services/analytics/analytics.h"
#include "services/events/screen_events.h"
#include "services/events/store_events.h"
#include "services/user/user_data.h"
#include "ui/layers/layer_manager.h"
#include "ui/layers/menu_place.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/popup_feedback.h"

namespace menu {
namespace {

void TrackTab(std::string_view tab) {
    FirebaseManager::FirebaseUITrackingLog("ui_mainmenu", "ui_bottombar_" + std::string(tab));
}

bool HasNewInGarage() {
    return CustomizeNotifyControl::Instance()->HasData() || !DataManagerStatic::GetAllAccessoryNewByCar().IsEmpty() ||
           NotifyBlueprintControl::Instance()->IsHasNotify(0) || DataManagerStatic::CheckHasBlueprintCanUnlock();
}

}  // namespace

DESCRIBE(BottomBarUIControll, FIELD(ShopToggle), FIELD(WorkshopToggle), FIELD(PvPToggle), FIELD(GarageToggle),
         FIELD(PvEToggle), FIELD(GarageNoti), FIELD(_modePlayMark), FIELD(modePlayImg), FIELD(_modeTypeSprite),
         FIELD(_buttonsNoInternet), FIELD(_workshopDownload), FIELD(_targetUiTutorial_WorkShop),
         FIELD(_targetUiTutorial_Shop), FIELD(_targetUiTutorial_Campaing), METHOD(ShopToggleChanged),
         METHOD(WorkShopToggleClicked), METHOD(MainPvPToggleClicked), METHOD(GarageToggleClicked),
         METHOD(PveToggleClickHandler), METHOD(ShowRoomToggleClicked), METHOD(LockButtonClicked),
         METHOD(NoInternetButtonClick), METHOD(DownloadForWorkshop));

void BottomBarUIControll::WhenCreated() {
    LayerBase::WhenCreated();
    EventManager::GetToggleWorkShopTutorial.Set(Bind(this, [this] { return _targetUiTutorial_WorkShop; }));
    EventManager::GetToggleGotoShopTutorial.Set(Bind(this, [this] { return _targetUiTutorial_Shop; }));
    EventManager::GetToggleCampaingTutorial.Set(Bind(this, [this] { return _targetUiTutorial_Campaing; }));
    EventManager::SetBottomTglOn += Bind(this, &BottomBarUIControll::SetTglOn);
    EventManager::OnPlaceChange += Bind(this, &BottomBarUIControll::MarkTabOfScreen);
    EventManager::OnPlaceChange += Bind(this, &BottomBarUIControll::SetUIModePlay);
    UserData::Current().OnChangRaceLevel += Bind(this, &BottomBarUIControll::SetUIModePlay);

    const auto reload = Bind(this, &BottomBarUIControll::LoadingNewItemOnGarage);
    EventManager::OnReloadBottomBarNotify += reload;
    EventManager::CheckNotifyNewAccessory += reload;
    EventManager::OnNotifyBlueprintChange += reload;
    EventManager::OnCarCustomizeNotifyChange += Bind(this, [this](int) { LoadingNewItemOnGarage(); });
    LoadingNewItemOnGarage();
}

void BottomBarUIControll::WhenDestroyed() {
    EventManager::GetToggleWorkShopTutorial.Clear();
    EventManager::GetToggleGotoShopTutorial.Clear();
    EventManager::GetToggleCampaingTutorial.Clear();
}

void BottomBarUIControll::WhenStarted() {
    SetTglOn(GetBottomBarTabOn(), false);  // The first tab takes no taps either while it is on.
    OfferWorkshopDownload();
    EventManager::CallUnlockFeature += Bind(this, &BottomBarUIControll::OfferWorkshopDownload);
    if (const auto downloader = DownloadManager::Instance())
        downloader->DownloadCompleted += Bind(this, &BottomBarUIControll::OfferWorkshopDownload);
}

void BottomBarUIControll::EachFrame() {
    const bool isMissed = ConfigData::NoInternet() && LockTab::IsUnlocked(LockTab::Tab::Workshop);
    for (const auto& button : _buttonsNoInternet) button->GetObject()->SetActive(isMissed);
}

std::array<BottomBarUIControll::Tab, 5> BottomBarUIControll::Tabs() const {
    using Bar = BottomBarUIControll;
    return {{{BottomBarTabType::Shop, ShopToggle, &Bar::ShopToggleChanged},
             {BottomBarTabType::WorkShop, WorkshopToggle, &Bar::WorkShopToggleClicked},
             {BottomBarTabType::Pvp, PvPToggle, &Bar::MainPvPToggleClicked},
             {BottomBarTabType::Garage, GarageToggle, &Bar::GarageToggleClicked},
             {BottomBarTabType::Pve, PvEToggle, &Bar::PveToggleClickHandler}}};
}

void BottomBarUIControll::SetTglOn(BottomBarTabType tab, bool action) {
    if (!action) {
        for (const auto& each : Tabs()) each.Toggle->SetIsOnWithoutNotify(each.Type == tab);
        return;
    }

    const auto tabs = Tabs();
    const bool isTab = std::ranges::count(tabs, tab, &Tab::Type) > 0;
    const auto chosen = *std::ranges::find(tabs, isTab ? tab : BottomBarTabType::Pvp, &Tab::Type);
    const auto toggle = chosen.Toggle->GetToggle();
    if (toggle->IsOn()) return (this->*chosen.Switch)(true);
    toggle->SetIsOn(true);
}

BottomBarTabType BottomBarUIControll::GetBottomBarTabOn() const {
    for (const auto& each : Tabs()) {
        if (each.Toggle->GetToggle()->IsOn()) return each.Type;
    }
    return BottomBarTabType::Pvp;
}

void BottomBarUIControll::ShopToggleChanged(bool isOn) {
    if (!isOn) return;
    Follow(ShowShopCashLayer());
    TrackTab("shop");
}

void BottomBarUIControll::WorkShopToggleClicked(bool isOn) {
    if (!isOn) return;
    Follow(ShowWorkShopLayer());
    TrackTab("workshop");
}

void BottomBarUIControll::GarageToggleClicked(bool isOn) {
    if (!isOn) return;
    Follow(ShowGarageSelectLayer());
    TrackTab("garage");
}

void BottomBarUIControll::MainPvPToggleClicked(bool isOn) {
    if (!isOn) return;
    Follow(ShowMainPvpLayer());
    TrackTab("mainmenu");
}

void BottomBarUIControll::PveToggleClickHandler(bool isOn) {
    if (!isOn) return;
    Follow(ShowCampaignHorizontalLayer());
    TrackTab("mainmenu");
}

void BottomBarUIControll::ShowRoomToggleClicked() {
    GoToOwnShowRoom();
    TrackTab("showroom");
}

void BottomBarUIControll::LockButtonClicked() {
    ShowPopupFeedback(UITextContent::GetI2("ui_unlock_gameversion"));
}

Task<> BottomBarUIControll::Follow(Task<> show) {
    LoadingNewItemOnGarage();
    EventManager::OnShowOnlyCameraBase.CallIfSet();
    ++_screensOpening;
    co_await show;
    --_screensOpening;
    if (!IsAlive()) co_return;
    SlideIn();
    MarkTabOfScreen();
}

void BottomBarUIControll::SlideIn() {
    constexpr float Way = 160;
    constexpr float Seconds = 0.2f;
    const auto place = MenuPlace::Now();
    const auto screen = LayerManager::Instance()->GetLayer(place.Screen);
    const auto content = screen ? screen->FindInChildren<SafeArea>() : nullptr;
    if (!place.Tab || !content || *place.Tab == _shownTab) return;

    const float side = *place.Tab > std::exchange(_shownTab, *place.Tab) ? 1 : -1;
    const auto group = content->GetObject()->FindOrAdd<CanvasGroup>();
    _slide.Complete();
    _slide = Tweens::Sequence(this)
                 .Append(Tweens::Slide(content->GetRectTransform(), Along::X, 0, Seconds).From(side * Way))
                 .Join(Tweens::Fade(group, 1, Seconds).From(0.2f))
                 .Unscaled();
}

void BottomBarUIControll::MarkTabOfScreen() {
    const auto tab = MenuPlace::Root().Tab;
    if (_screensOpening == 0 && tab && tab != GetBottomBarTabOn()) SetTglOn(*tab, false);
}

void BottomBarUIControll::SetUIModePlay() {
    const auto tab = MenuPlace::Root().Tab;
    const int rules = std::clamp(static_cast<int>(RulesOfNextRace()), 1, static_cast<int>(_modeTypeSprite.size()));
    modePlayImg->SetSprite(_modeTypeSprite[rules - 1]);
    _modePlayMark->SetActive(tab == BottomBarTabType::Pvp || tab == BottomBarTabType::Pve);
}

void BottomBarUIControll::LoadingNewItemOnGarage() {
    GarageNoti->SetActive(HasNewInGarage());
}

void BottomBarUIControll::NoInternetButtonClick() {
    NoInternetHelper::CheckNoInternet();
}

void BottomBarUIControll::OfferWorkshopDownload() {
    _workshopDownload->GetObject()->SetActive(LockTab::IsUnlocked(LockTab::Tab::Workshop) &&
                                              DownloadBundleHelper::HasBundleMissing(MissingBundlesOfAllCars()));
}

void BottomBarUIControll::DownloadForWorkshop() {
    OfferDownload(MissingBundlesOfAllCars(), Bind(this, [this] { SetTglOn(BottomBarTabType::WorkShop, true); }));
}

}  // namespace menu
