#include "menu/market/goods/listing_facts.h"
#include "menu/market/open.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

/// One of the player's cars, as if they offered it.
Shared<MarketSellData> SomeOffer(int gold) {
    const auto car = DataManagerStatic::CarDataOwnerList().Find(
        [](const auto& each) { return !DataManagerStatic::IsCarEquipped(each->InstanceID); });
    const auto offer = MarketInventoryData{.CarData = car}.ConverInitialInventoryToMarketData();
    offer->Price = New<Price>({.Gold = gold});
    offer->ListingDuration = 120;
    offer->SellTime = DateTime::UtcNow();
    return offer;
}

const ScreenSet marketScreens{
    {LayerType::MarketLayer, [] { ShowMarketLayer(); }},
    {LayerType::PopupBuyMoreSellSlot, [] { ShowPopupBuyMoreSellSlotMarket(50, 2); }},
    {LayerType::MarketSellItemLayer,
     [] {
         const auto offer = SomeOffer(99'999'999);
         ShowMarketSellItemLayer({ListingFacts::ItemOf(*offer), SellItemState::ViewOnly, offer});
     }},
    {LayerType::PopupListingOptions,
     [] { ShowPopupListingOptions(SomeOffer(99'999'999), ListingOptionsState::Modify); }},
    {LayerType::MarketInventoryLayer, [] { ShowMarketInventory(0); }},
};

}  // namespace
}  // namespace driver
