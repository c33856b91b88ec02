#include "menu/shared/rewards/details/popup_locator.h"

#include "engine/core/describe.h"
#include "menu/garage/open.h"
#include "menu/market/open.h"
#include "menu/shared/rewards/open.h"
#include "menu/shell/open.h"
#include "menu/shop/open.h"
#include "menu/showroom/open.h"
#include "menu/workshop/open.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(LocatorItem, FIELD(_layerType), FIELD(_button));
DESCRIBE(PopupLocatorLayer, FIELD(_locatorItems), METHOD(ClosePopup));

namespace {

void GoTo(LayerType place) {
    switch (place) {
        case LayerType::CampaignHorizontalLayer: ShowMainPvpLayer(); break;
        case LayerType::GarageLayer: ShowGarageSelectLayer(); break;
        case LayerType::ShopCashLayer: ShowShopCashLayer(); break;
        case LayerType::WorkShopLayer: ShowWorkShopLayer(); break;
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
