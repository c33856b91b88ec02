/*
 * Opens the market's screens, with offers made from the player's own cars but never listed on a
 * server here. The selling and listing popups share one way of making an offer.
 */
#include "data/config/shop_queries.h"
#include "data/records/player/player_data.h"
#include "data/rules/economy/market_fees.h"
#include "menu/market/goods/listing_facts.h"
#include "menu/market/open.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

/// One of the player's cars, as if they offered it.
Shared<MarketSellData> SomeOffer(int gold) {
    // Takes the first car that is not equipped, so the account needs a car besides the one in use.
    const auto car = DataManagerStatic::CarDataOwnerList().Find(
        [](const auto& each) { return !DataManagerStatic::IsCarEquipped(each->InstanceID); });
    const auto offer = MarketInventoryData{.CarData = car}.ConverInitialInventoryToMarketData();
    offer->Price = New<Price>({.Gold = gold});
    offer->ListingDuration = 120;
    // Listed just now, so its full duration still lies ahead.
    offer->SellTime = DateTime::UtcNow();
    return offer;
}

void OfferNextSlot() {
    // Slots count from 0, so the number owned is the index of the next: with 2 free and 1 bought,
    // index 3 is the fourth slot.
    const int owned = QuorUtils::GetFreeSlotFromConfig() + DataManagerStatic::PlayerData()->NumberMarketSlotBought;
    ShowPopupBuyMoreSellSlotMarket(ConfigData::GetMarketSlotsConfig()[owned]->Price->Gold, owned);
}

const ScreenSet marketScreens{
    {LayerType::MarketLayer, [] { ShowMarketLayer(); }},
    {LayerType::PopupBuyMoreSellSlot, OfferNextSlot},
    {LayerType::MarketSellItemLayer,
     [] {
         // A price of eight digits shows whether a long number fits.
         const auto offer = SomeOffer(99'999'999);
         ShowMarketSellItemLayer({ListingFacts::ItemOf(*offer), SellItemState::ViewOnly, offer});
     }},
    {LayerType::PopupListingOptions,
     [] { ShowPopupListingOptions(SomeOffer(99'999'999), ListingOptionsState::Modify); }},
    {LayerType::MarketInventoryLayer, [] { ShowMarketInventory(0); }},
};

}  // namespace
}  // namespace driver
