#include "menu/market/detail/purchase_result.h"

#include "data/config/accessory_queries.h"
#include "data/records/accessories/accessory.h"
#include "engine/core/describe.h"
#include "menu/market/goods/listing_facts.h"
#include "menu/shared/bundles/missing_bundles.h"
#include "menu/tuning/open.h"
#include "net/store/garage/cars.h"

namespace menu {

DESCRIBE(BuyItemOnMarketDone, FIELD(carOrAccessoryCellItem), FIELD(goToGarageButton), METHOD(OnClosePopup),
         METHOD(OnGoToGarage));

void BuyItemOnMarketDone::Init(Shared<MarketSellData> data) {
    Data = std::move(data);
    GetObject()->SetActive(true);
    ShowGoods(*carOrAccessoryCellItem, *Data);
    goToGarageButton->GetObject()->SetActive(static_cast<bool>(CarToShow()));
}

Shared<CarData> BuyItemOnMarketDone::CarToShow() const {
    if (Data->CarData) return DataManagerStatic::GetCarDataById(Data->CarData->InstanceID);
    const auto isFor = [&](const auto& car) { return car->Id == Data->AccessoryData->carDefaultId; };
    const auto inUse = DataManagerStatic::CarDataEquip();
    return inUse && isFor(inUse) ? inUse : DataManagerStatic::CarDataOwnerList().Find(isFor);
}

bool BuyItemOnMarketDone::GoBack() {
    if (!GetObject()->IsActiveSelf()) return false;
    OnClosePopup();
    return true;
}

void BuyItemOnMarketDone::OnClosePopup() {
    ListingFacts::Track(Data->CarData ? "ui_market_purchase_" + ListingFacts::KeyOf(*Data) + "_detail_purchase_confirm"
                                      : "ui_market_purchase_acc_popup_confirm");
    GetObject()->SetActive(false);
}

void BuyItemOnMarketDone::OnGoToGarage() {
    const auto car = CarToShow();
    if (!CheckCarBundles(car->Id, Bind(this, &BuyItemOnMarketDone::OnGoToGarage))) return;

    ListingFacts::Track(Data->CarData ? "ui_market_purchase_" + ListingFacts::KeyOf(*Data) + "_detail_purchase_togarage"
                                      : "ui_market_purchase_acc_popup_togarage");
    UpgradeCarLayerData target{.CarInstanceId = car->InstanceID};
    if (const auto& accessory = Data->AccessoryData) {
        // A slot's tab has the number of its type.
        target.Tab = static_cast<GarageTurningTab>(ConfigData::GetAccessoryById(accessory->itemId)->Type);
        target.ItemInstanceId = accessory->instanceId;
    }
    GetObject()->SetActive(false);
    ShowUpgradeCarLayer(
        target, {.LayerTypes = {LayerType::MarketLayer, LayerType::UpgradeCarLayer}, .CarInstanceId = car->InstanceID});
}

}  // namespace menu
