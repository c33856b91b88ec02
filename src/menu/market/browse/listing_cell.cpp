#include "menu/market/browse/listing_cell.h"

#include "engine/core/describe.h"
#include "menu/market/events.h"
#include "menu/market/goods/listing_facts.h"

namespace menu {

DESCRIBE(MarketLayer_PurchaseAll_Item, FIELD(goods), METHOD(OnButtonItemClick));

void MarketLayer_PurchaseAll_Item::SetupItem(Shared<MarketSellData> data) {
    _data = std::move(data);
    ShowGoods(*goods, *_data);
}

void MarketLayer_PurchaseAll_Item::OnButtonItemClick() {
    const auto key = ListingFacts::KeyOf(*_data);
    const bool isInCatalog = EventManager::GetMarketShowType() == MarketShowType::Catalog;
    if (_data->CarData) {
        ListingFacts::Track("ui_market_purchase_" + (isInCatalog ? "car_catalog" : key) + "_detail");
    } else {
        ListingFacts::Track("ui_market_purchase_acc" + (isInCatalog ? "_catalog_" + key.substr(4) : "") + "_detail");
    }
    EventManager::OnSelectMarketItem.Raise(_data);
}

}  // namespace menu
