#include "menu/shell/bars/top_bar.h"

#include "common/text/ui_text_content.h"
#include "data/records/shop/energy.h"
#include "engine/core/describe.h"
#include "menu/campaign/open.h"
#include "menu/shared/events/bar_events.h"
#include "menu/shared/events/screen_events.h"
#include "menu/shop/open.h"
#include "net/store/economy/energy.h"
#include "services/analytics/analytics.h"
#include "services/events/screen_events.h"
#include "ui/layers/layer_manager.h"
#include "ui/popups/popup_feedback.h"

namespace menu {
namespace {

void TrackTopBar(std::string_view button) {
    FirebaseManager::FirebaseUITrackingLog("ui_mainmenu", "ui_topbar_" + std::string(button));
}

bool IsOnTop(LayerType layer) {
    return LayerManager::Instance()->GetLastStackLayerType().Contains(layer);
}

/// Opens the shop as a root screen if the player is on one, and otherwise above what is open.
void CheckAndShowShopCash(ShopCashTabType tab) {
    if (IsOnTop(LayerType::BottomBarLayer)) {
        ShowShopCashLayer({tab});
    } else {
        ShowShopCashWithBackLayer({tab});
    }
}

}  // namespace

DESCRIBE(TopBarLayer, METHOD(ShowMoreGold), METHOD(ShowMoreCash), METHOD(ShowPopupEnergy));
DESCRIBE(TopbarSyncRatio, FIELD(Profile));

void TopBarLayer::WhenCreated() {
    LayerBase::WhenCreated();
    EventManager::OnPlayMatchClickBack += Bind(this, &TopBarLayer::OnPlayMatchClickBack);
    EventManager::InvokeButtonActionByType += Bind(this, &TopBarLayer::InvokeActionByType);
}

void TopBarLayer::WhenDestroyed() {
    EventManager::OnPlayMatchClickBack -= Bind(this, &TopBarLayer::OnPlayMatchClickBack);
    EventManager::InvokeButtonActionByType -= Bind(this, &TopBarLayer::InvokeActionByType);
}

void TopBarLayer::ShowMoreGold() {
    CheckAndShowShopCash(ShopCashTabType::GOLD);
    TrackTopBar("gold");
}

void TopBarLayer::ShowMoreCash() {
    CheckAndShowShopCash(ShopCashTabType::CASH);
    TrackTopBar("cash");
}

void TopBarLayer::ShowPopupEnergy() {
    TrackTopBar("energy");
    const auto energy = DataManagerStatic::EnergyData();
    if (!energy) return;
    if (energy->Amount < energy->MaxEnergy) {
        ShowEnergyLayer();
    } else {
        ShowPopupFeedback(UITextContent::GetI2("ui_popup_noti_content_energyfull"));
    }
}

void TopBarLayer::InvokeActionByType(TopBarButtonType button) {
    switch (button) {
        case TopBarButtonType::Energy: return ShowPopupEnergy();
        case TopBarButtonType::Cash: return ShowMoreCash();
        case TopBarButtonType::Gold: return ShowMoreGold();
    }
}

void TopBarLayer::OnPlayMatchClickBack() {
    EventManager::OnCheckTopbarLayer.Raise(IsOnTop(LayerType::MainPvPLayer));
}

void TopbarSyncRatio::WhenCreated() {
    EventManager::OnShowLayerComplete += Bind(this, &TopbarSyncRatio::OnShowLayerComplete);
    EventManager::OnCheckTopbarLayer += Bind(this, &TopbarSyncRatio::OnTopbarLayer);
}

void TopbarSyncRatio::WhenDestroyed() {
    EventManager::OnShowLayerComplete -= Bind(this, &TopbarSyncRatio::OnShowLayerComplete);
    EventManager::OnCheckTopbarLayer -= Bind(this, &TopbarSyncRatio::OnTopbarLayer);
}

void TopbarSyncRatio::OnShowLayerComplete(Shared<ShowLayerData>) {
    const auto stack = LayerManager::Instance()->GetShowedLayerStack();
    const auto isMainScreen = [](const Shared<ShowLayerData>& entry) {
        return entry->LayerTypes.Contains(LayerType::CampaignHorizontalLayer) ||
               entry->LayerTypes.Contains(LayerType::MainPvPLayer);
    };
    const auto coversAll = [](const auto& entry) { return entry->ShowType == ShowLayerType::PopupFullScreen; };
    OnTopbarLayer(stack.Any(isMainScreen) && !stack.Any(coversAll));
}

void TopbarSyncRatio::OnTopbarLayer(bool IsShow) {
    Profile->SetActive(IsShow);
}

}  // namespace menu
