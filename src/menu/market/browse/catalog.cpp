#include "menu/market/browse/catalog.h"

#include <algorithm>
#include <map>

#include "common/text/ui_text_content.h"
#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/text_queries.h"
#include "data/display/icon_keys.h"
#include "data/display/names.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/market/events.h"
#include "menu/market/filters/market_filter.h"
#include "menu/market/goods/listing_facts.h"
#include "ui/icons/item_pictures.h"

namespace menu {

DESCRIBE(MarketLayer_Purchase_Catalog_Item, FIELD(imageIcon), FIELD(textName), FIELD(typeName),
         FIELD(textNumberCarSell), FIELD(textMinPrice), METHOD(OnItemClick));
DESCRIBE(MarketLayer_Purchase_Catalog_Row, FIELD(titleObject), FIELD(className), FIELD(itemSource), FIELD(container));
DESCRIBE(MarketLayer_Purchase_CatalogPanel, FIELD(sortingClass), FIELD(dataClassSource), FIELD(scrollRect),
         FIELD(accessoryIconDefaultSO));

void MarketLayer_Purchase_Catalog_Item::Init(MarketCatalogEntry entry) {
    textName->SetText(entry.Name);
    typeName->SetText(entry.Detail);
    textNumberCarSell->SetText(fmt::format("{} <color=#FCD042>{}</color>",
                                           UITextContent::GetI2("ui_market_purchase_forsale"), entry.Prices.size()));
    textMinPrice->SetText(entry.Prices.empty() ? "-" : ToText(std::ranges::min(entry.Prices), "N0"));
    _onClick = std::move(entry.OnClick);
    if (entry.Icon) {
        imageIcon->SetSprite(entry.Icon);
    } else {
        ui::ShowLatest(imageIcon, entry.IconKey, _iconLoad);
    }
}

void MarketLayer_Purchase_Catalog_Row::Init(const std::string& name, std::vector<MarketCatalogEntry> entries) {
    titleObject->SetActive(!name.empty());
    className->SetText(name);
    _items.BeginSetup();
    for (auto& entry : entries) _items.Get()->Init(std::move(entry));
    _items.EndSetup();
}

void MarketLayer_Purchase_CatalogPanel::WhenCreated() {
    _rows = {dataClassSource, scrollRect->Content()};
    sortingClass->OnSortingTypeChange +=
        Bind(this, [this](MarketLayerSortingType type) { ShowCars(type == MarketLayerSortingType::ClassAscending); });
    sortingClass->OnOpenSortingSelectBoard += [] { ListingFacts::Track("ui_market_purchase_car_catalog_sort"); };
}

void MarketLayer_Purchase_CatalogPanel::InitCars(const List<Shared<MarketSellData>>& listings) {
    _cars = listings;
    sortingClass->GetObject()->SetActive(true);
    sortingClass->Init();
    ShowCars(false);
}

void MarketLayer_Purchase_CatalogPanel::ShowCars(bool isAscending) {
    std::map<int, std::vector<int>> prices;
    for (const auto& listing : _cars) prices[listing->CarData->Id].push_back(ListingFacts::PriceOf(*listing));

    std::map<int, std::vector<MarketCatalogEntry>> classes;
    for (const auto& car : ConfigData::GetCarList()) {
        classes[static_cast<int>(car->Category) * (isAscending ? 1 : -1)].push_back(
            {.Name = car->Name.Str(),
             .Detail = ConfigData::GetI2CarTypeByID(car->Id),
             .IconKey = IconKeys::OfCar(*car),
             .Prices = prices[car->Id],
             .OnClick = [car] {
                 ListingFacts::Track(fmt::format("ui_market_purchase_car_catalog_{}", car->Id));
                 EventManager::OnSelectCatalogCar.Raise(car);
             }});
    }
    _rows.BeginSetup();
    for (auto& [number, entries] : classes)
        _rows.Get()->Init(TUtilitis::GetCategoryTxt(static_cast<CarCategory>(std::abs(number)), true),
                          std::move(entries));
    _rows.EndSetup();
    scrollRect->SetNormalizedPosition({0, 1});
}

void MarketLayer_Purchase_CatalogPanel::InitAccessories(const List<Shared<MarketSellData>>& listings) {
    sortingClass->GetObject()->SetActive(false);
    std::map<int, std::vector<int>> prices;
    for (const auto& listing : listings) {
        if (const auto design = ConfigData::GetAccessoryById(listing->AccessoryData->itemId))
            prices[static_cast<int>(design->Type)].push_back(ListingFacts::PriceOf(*listing));
    }
    std::vector<MarketCatalogEntry> entries;
    for (const int number : FilterValuesOf(MarketFilterKind::AccessoryType, {})) {
        const auto type = static_cast<AccessoryType>(number);
        entries.push_back({.Name = TUtilitis::GetAccessoryCategoryTxt(type),
                           .Icon = accessoryIconDefaultSO->GetAccessoryIconDefaultByType(type).Sprite,
                           .Prices = prices[number],
                           .OnClick = [type] {
                               ListingFacts::Track("ui_market_purchase_acc_catalog_" + EnumName(type));
                               EventManager::OnSelectCatalogAccessory.Raise(type);
                           }});
    }
    _rows.BeginSetup();
    _rows.Get()->Init("", std::move(entries));
    _rows.EndSetup();
    scrollRect->SetNormalizedPosition({0, 1});
}

}  // namespace menu
