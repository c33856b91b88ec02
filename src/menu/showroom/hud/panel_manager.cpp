#include "menu/showroom/hud/panel_manager.h"

#include "common/events/channels.h"
#include "common/events/static_event_broker.h"
#include "data/display/profile_views.h"
#include "engine/core/describe.h"
#include "menu/showroom/data/showroom_data_manager.h"
#include "menu/showroom/data/showroom_notify.h"
#include "menu/showroom/data/showroom_state.h"
#include "menu/showroom/events.h"
#include "menu/showroom/open.h"
#include "menu/showroom/players/visit.h"
#include "menu/showroom/popups/popup.h"
#include "menu/showroom/shop/shop_panel.h"
#include "net/store/player.h"
#include "net/store/social/showroom.h"
#include "services/analytics/analytics.h"
#include "ui/popups/no_internet.h"
#include "ui/popups/response_cover.h"

namespace menu {

DESCRIBE(ShowRoomPanelManager, FIELD(_panelFactory), METHOD(GotoSelectCarPanel), METHOD(OpenCarInfor),
         METHOD(GoToSettingSlotsPanel), METHOD(BackShowRoomButton));

namespace {

ShowRoomPanelLoadData LoadDataInView() {
    return {ShowRoomDataManager::ShowRoomData(), ShowRoomDataManager::PlayerData()};
}

/// Empty for a button that is not tracked.
std::string_view TrackingKeyOf(ShowRoomPanelType type) {
    switch (type) {
        case ShowRoomPanelType::OpenShowRoomFriend: return "ui_showroom_friend";
        case ShowRoomPanelType::IncomePanel: return "ui_showroom_income";
        case ShowRoomPanelType::ShopPanel: return "ui_showroom_store";
        case ShowRoomPanelType::VistorHistory: return "ui_showroom_popuphistory";
        case ShowRoomPanelType::Rank: return "ui_showroom_leaderboard";
        default: return {};
    }
}

}  // namespace

void ShowRoomPanelManager::WhenStarted() {
    ShowRoomEventManager::GotoUpgradeShop += Bind(this, [this] { OpenShop(ShowRoomTabType::UPGRADE); });
    ShowRoomEventManager::OpenSelectCarPanel.Set(Bind(this, [this] { OpenPanel(ShowRoomPanelType::SelectCar); }));
    ShowRoomEventManager::OnHideAllPanel.Set(Bind(this, &ShowRoomPanelManager::HideAllPanel));
    ShowRoomEventManager::OnLoadingDataCompleted += Bind(this, &ShowRoomPanelManager::InitPanel);
    DataManagerStatic::OnShowRoomReplaced += Bind(this, [this] {
        if (ShowRoomUtilities::IsMineShowRoom()) BackMineShowRoom();
    });
    // Each way of holding the screen has panels of its own.
    ChannelCenter::AddListener(Channels::OnChangeShowRoomScreenOrientation, Bind(this, [this] {
                                   HideAllPanel();
                                   InitPanel();
                               }));
    AddButtonListeners();
}

void ShowRoomPanelManager::WhenDestroyed() {
    MonoSingleton::WhenDestroyed();
    ShowRoomEventManager::OpenSelectCarPanel.Clear();
    ShowRoomEventManager::OnHideAllPanel.Clear();
}

void ShowRoomPanelManager::AddButtonListeners() {
    for (const auto& panel : _panelFactory->Panels()) {
        for (const auto& button : panel.Buttons) {
            button->OnClick += Bind(this, [this, type = panel.Type] {
                if (type == ShowRoomPanelType::QuitTheShowRoom) return BackShowRoomButton();
                OpenPanel(type);
                FirebaseManager::UILogEvent("ui_showroom", TrackingKeyOf(type));
            });
        }
    }
}

void ShowRoomPanelManager::OpenPanel(ShowRoomPanelType type) {
    _panelFactory->OpenPanel(type);
}

void ShowRoomPanelManager::HideAllPanel() {
    const auto open = ShowRoomLayerManager::Instance();
    while (open->IsAnyLayerActive()) open->HideCurrentLayer();
}

void ShowRoomPanelManager::InitPanel() {
    if (!ShowRoomUtilities::IsMineShowRoom()) {
        _panelFactory->LoadPanelData(ShowRoomPanelType::ReceiveIncome, LoadDataInView());
        return;
    }
    for (const auto type : {ShowRoomPanelType::ShopPanel, ShowRoomPanelType::IncomePanel, ShowRoomPanelType::SelectCar})
        _panelFactory->LoadPanelData(type, LoadDataInView());
    if (const auto own = ShowRoomDataManager::ShowRoomData(); own && own->FirstTimeEnter) OfferFirstCharacter();
}

Task<> ShowRoomPanelManager::OfferFirstCharacter() {
    const auto panel = co_await _panelFactory->GetPanel(ShowRoomPanelType::SelectCharacter);
    // The choice may have been made while the panel loaded, by the one from before the phone was turned.
    if (panel && DataManagerStatic::ShowRoomData()->FirstTimeEnter) panel->Show();
}

Task<> ShowRoomPanelManager::OpenShop(ShowRoomTabType tab) {
    if (const auto shop = co_await _panelFactory->GetPanel(ShowRoomPanelType::ShopPanel))
        ShowRoomLayerExtensions::ShowShop(shop, tab);
}

void ShowRoomPanelManager::OpenCarInfor(Weak<IShowRoom_Slot> slot) {
    const bool isMine = ShowRoomDataManager::IsMineShowRoom();
    const auto owner = ShowRoomDataManager::PlayerData();
    const auto detail = QuorUtils::ProduceProfileCarDetailInput(
        slot->CarData(), isMine ? nullptr : slot->OtherAccessoryData(), isMine, owner ? owner->NickName : String());
    ShowShowRoomCarProfileLayer(detail, [cover = New<ResponseCover>()] {});
}

void ShowRoomPanelManager::GoToSettingSlotsPanel(Weak<IShowRoom_Slot>) {
    if (ShowRoomUtilities::IsMineShowRoom()) OpenShop(ShowRoomTabType::SLOT);
}

void ShowRoomPanelManager::BackShowRoomButton() {
    if (const auto popup = ShowRoom_Popup::Instance(); popup && popup->IsOpen()) return popup->ClosePopup();

    const auto open = ShowRoomLayerManager::Instance();
    if (open->IsAnyLayerActive()) return open->HideCurrentLayer();

    const bool isVisit = ShowRoomUtilities::Current().GoToMyShowRoom && !ShowRoomUtilities::IsMineShowRoom();
    if (isVisit) {
        BackMineShowRoom();
    } else {
        QuitShowRoom();
    }
}

void ShowRoomPanelManager::QuitShowRoom() {
    ShowRoomEventManager::OnExitShowRoom.Raise();
    Broker().OnQuitShowroom.Raise();
    HideAllPanel();
    FirebaseManager::UILogEvent("ui_showroom", "ui_showroom_backtomenu");
}

Task<> ShowRoomPanelManager::BackMineShowRoom() {
    const auto own = co_await Covered(
        DataManagerStatic::GetShowRoomData(New<GetShowRoomDataRequest>({.AccountID = DataManagerStatic::AccountID()})));
    if (!IsAlive()) co_return;
    if (own) co_return co_await VisitShowRoom({own, DataManagerStatic::PlayerData()});
    NoInternetHelper::CheckNoInternet({}, {}, Bind(this, &ShowRoomPanelManager::QuitShowRoom), true);
}

}  // namespace menu
