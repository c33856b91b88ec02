#include "menu/shared/rewards/details/popup_locator.h"

#include "engine/core/describe.h"
#include "menu/garage/open.h"
#include "menu/market/open.h"
#include "menu/shared/rewards/open.h"
#include "menu/shell/open.h"
#include "menu/shop/open.h"
#include "menu/showroom/open.h"
#include "menu/workshop/open.h"
#include "services/events/top_bar_events.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(LocatorItem, FIELD(_layerType), FIELD(_button));
DESCRIBE(PopupLocatorLayer, FIELD(_locatorItems), METHOD(ClosePopup));

namespace {

/// Marks the tab of a screen that has come into view.
Action<> SelectTab(BottomBarTabType tab) {
    return [tab] { EventManager::SetBottomTglOn.Raise(tab, false); };
}

void GoTo(LayerType place) {
    switch (place) {
        case LayerType::CampaignHorizontalLayer: ShowMainPvpLayer(SelectTab(BottomBarTabType::Pvp)); break;
        case LayerType::GarageLayer: ShowGarageSelectLayer({}, SelectTab(BottomBarTabType::Garage)); break;
        case LayerType::ShopCashLayer: ShowShopCashLayer({}, SelectTab(BottomBarTabType::Shop)); break;
        case LayerType::WorkShopLayer: ShowWorkShopLayer({}, SelectTab(BottomBarTabType::WorkShop)); break;
        case LayerType::MarketLayer: ShowMarketLayer(); break;
        case LayerType::ShowRoomLayer: GoToOwnShowRoom(); break;
        default: break;
    }
}

}  // namespace

void LocatorItem::WhenCreated() {
    _button->OnClick += Bind(this, [this] { GoTo(_layerType); });
}

void PopupLocatorLayer::ClosePopup() {
    CloseLayer(LayerType::PopupLocatorLayer);
}

Task<> ShowPopupLocator(List<LayerType> layerTypes, Action<> onDone) {
    return OpenLayer<PopupLocatorLayer>(
        ShowLayerData::NormalPopup(LayerType::PopupLocatorLayer),
        [layerTypes](PopupLocatorLayer& popup) { popup.SetupData(layerTypes); }, std::move(onDone));
}

}  // namespace menu
