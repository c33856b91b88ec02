#include "menu/market/selling/inventory_layer.h"

#include "common/text/ui_text_content.h"
#include "data/config/accessory_queries.h"
#include "engine/core/describe.h"
#include "menu/market/events.h"
#include "menu/market/goods/listing_facts.h"
#include "net/store/garage/accessories.h"
#include "net/store/garage/cars.h"
#include "services/events/store_events.h"
#include "ui/layers/open_layer.h"
#include "ui/popups/screen_chores.h"

namespace menu {

DESCRIBE(MarketLayer_SellPanel_InventoryItem, FIELD(goods), FIELD(lockMark), FIELD(carEquipAccTag),
         METHOD(OnClickShowMarketListingItemLayer));
DESCRIBE(MarketInventoryLayer, FIELD(allToggle), FIELD(sortingBoard), FIELD(list), FIELD(objectNoResult),
         METHOD(OnAllToggleValueChanged), METHOD(OnCarToggleValueChanged), METHOD(OnAccessoryToggleValueChanged),
         METHOD(Close));

void MarketLayer_SellPanel_InventoryItem::SetupItem(const MarketInventoryData& data) {
    _data = data;
    const auto listing = data.ConverInitialInventoryToMarketData();
    ShowGoods(*goods, *listing);
    lockMark->SetActive(data.IsLocked);
    carEquipAccTag->SetActive(!listing->AttachedAccessories.IsEmpty());
}

void MarketLayer_SellPanel_InventoryItem::OnClickShowMarketListingItemLayer() {
    ListingFacts::Track("ui_market_sell_" + ListingFacts::KeyOf(_data.CarData, _data.AccessoryData));
    if (_data.IsLocked) return QuorUtils::ShowPopupFeedBack("ui_market_sell_lockeditem");
    ShowMarketSellItemLayer({_data});
}

void MarketInventoryLayer::WhenCreated() {
    LayerBase::WhenCreated();
    const auto refill = Bind(this, &MarketInventoryLayer::InitPanel);
    sortingBoard->OnSortingTypeChange += Bind(this, [this](MarketLayerSortingType) { InitPanel(); });
    EventManager::OnUnEquipCarAccessorySuccess += refill;
    EventManager::UpdateLocalDataDone += refill;
    EventManager::OnRemoveItemFromInventorySuccessLocal += Bind(this, [this](const Shared<CarData>&) { InitPanel(); });
}

void MarketInventoryLayer::InitLayer(int slotIndex) {
    CurrentSlotIndex = slotIndex;
    InventorySortingType = InventoryListingType::All;
    allToggle->SetIsOnWithoutNotify(true);
    InitPanel();
}

void MarketInventoryLayer::OnChangeToggleValue(bool isOn, InventoryListingType type) {
    if (!isOn) return;
    InventorySortingType = type;
    InitPanel();
}

List<MarketInventoryData> MarketInventoryLayer::Items() const {
    auto items = List<MarketInventoryData>::New();
    const auto add = [&](MarketSellData listing) {
        listing.SlotIndex = CurrentSlotIndex;
        if (ListingFacts::HasDesign(listing)) items.Add(ListingFacts::ItemOf(listing));
    };
    if (InventorySortingType != InventoryListingType::Car) {
        for (const auto& accessory : DataManagerStatic::AccessoryDataOwnerList()) {
            if (accessory->carDataEquipId.IsNullOrEmpty()) add({.AccessoryData = accessory});
        }
    }
    if (InventorySortingType != InventoryListingType::Accessory) {
        for (const auto& car : DataManagerStatic::CarDataOwnerList()) {
            if (DataManagerStatic::IsCarEquipped(car->InstanceID)) continue;
            add({.CarData = car,
                 .AttachedAccessories = DataManagerStatic::GetListAccessoryEquipOnCar(car->InstanceID)});
        }
    }
    return items;
}

void MarketInventoryLayer::InitPanel() {
    const auto items = ListingOrder::SortListInventoryData(Items(), sortingBoard->SortingType());
    list->Show<MarketLayer_SellPanel_InventoryItem>(items, &MarketLayer_SellPanel_InventoryItem::SetupItem);
    objectNoResult->SetActive(items.IsEmpty());
}

Task<> ShowMarketInventory(int slotIndex, Action<> onDone) {
    return OpenLayer<MarketInventoryLayer>(
        ShowLayerData::NormalPopup(LayerType::MarketInventoryLayer),
        [slotIndex](MarketInventoryLayer& layer) { layer.InitLayer(slotIndex); }, std::move(onDone));
}

}  // namespace menu
