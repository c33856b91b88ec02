#include "menu/showroom/shop/shop_panel.h"

#include "engine/core/describe.h"
#include "menu/showroom/data/showroom_data_manager.h"
#include "services/analytics/analytics.h"

namespace menu {

DESCRIBE(ShowRoom_Tab, FIELD(Type), FIELD(TabContent), FIELD(TabToggle));
DESCRIBE(ShowRoom_ShopPanel, FIELD(_dictionaryTab), FIELD(_defaultTab));

namespace {

const Color LockedTint = Colors::White.WithAlpha(0.3f);

/// Empty for a tab that is not tracked.
std::string_view TrackingKeyOf(ShowRoomTabType tabType) {
    switch (tabType) {
        case ShowRoomTabType::PACK: return "ui_showroom_store_pack";
        case ShowRoomTabType::SLOT: return "ui_showroom_store_slot";
        case ShowRoomTabType::UPGRADE: return "ui_showroom_store_uplevel";
        default: return {};
    }
}

}  // namespace

void ShowRoom_ShopPanel::WhenCreated() {
    ShowRoom_Panel::WhenCreated();
    for (const auto& tab : _dictionaryTab) {
        // A tab listens to the showroom's events from the start, also before its first visit.
        tab.TabContent->Show();
        tab.TabContent->Hide();
        tab.TabToggle->GetToggle()->OnValueChanged += Bind(this, [this, type = tab.Type](bool isOn) {
            if (!isOn) return;
            SetActiveTab(type);
            FirebaseManager::UILogEvent("ui_showroom", TrackingKeyOf(type));
        });
    }
}

void ShowRoom_ShopPanel::LoadData(ShowRoomPanelLoadData data) {
    if (!data.ShowRoomData || !data.PlayerData) return;
    for (const auto& tab : _dictionaryTab) tab.TabContent->SetData(data.ShowRoomData, data.PlayerData);
    OpendDefaultTab();
}

void ShowRoom_ShopPanel::Show() {
    ShowRoom_Panel::Show();
    const bool isMine = ShowRoomDataManager::IsMineShowRoom();
    if (!isMine) OpenIAPTab();  // First, as leaving a tab makes its toggle interactable.
    for (const auto& tab : _dictionaryTab) {
        if (tab.Type == ShowRoomTabType::PACK) continue;
        tab.TabToggle->SetInteractable(isMine);
        tab.TabToggle->GetToggle()->SetDisabledTint(isMine ? Colors::White : LockedTint);
    }
}

void ShowRoom_ShopPanel::Hide() {
    ShowRoom_Panel::Hide();
    OpendDefaultTab();
}

void ShowRoom_ShopPanel::OpenTab(ShowRoomTabType tabType) {
    for (const auto& tab : _dictionaryTab) {
        if (tab.Type == tabType) tab.TabToggle->GetToggle()->SetIsOn(true);
    }
}

void ShowRoom_ShopPanel::SetActiveTab(ShowRoomTabType tabType) {
    for (const auto& tab : _dictionaryTab) tab.Type == tabType ? tab.TabContent->Show() : tab.TabContent->Hide();
}

void ShowRoomLayerExtensions::ShowShop(Weak<IShowRoomLayer> layer, ShowRoomTabType tab) {
    layer->Show();
    const auto shop = layer.As<ShowRoom_ShopPanel>();
    if (!shop || tab == ShowRoomTabType::DECORATION) return;
    shop->OpenTab(tab);
}

}  // namespace menu
