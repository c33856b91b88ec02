#pragma once

#include "data/records/accessories/accessory_data.h"
#include "data/records/cars/car_data.h"
#include "data/records/market/market_listing.h"
#include "engine/core/handler.h"
#include "engine/tasks/task.h"
#include "menu/layer.h"

namespace menu {

/// Where players trade cars and accessories.
Task<> ShowMarketLayer(Action<> onDone = {});

// What follows opens over the market, from its sell slots.

enum class MarketSellSlotState {
    Empty,
    Locked,         ///< To be bought first.
    FilledActive,   ///< On offer.
    FilledExpired,  ///< Nobody has bought it in time.
    FilledSold,     ///< Its gold waits to be collected.
};

struct MarketSellSlotData {
    /// What it is filled with. Otherwise only the slot's index is set.
    Shared<MarketSellData> Data;
    MarketSellSlotState State = MarketSellSlotState::Empty;
};

/// Something that the player owns or has put up: either a car or an accessory.
struct MarketInventoryData {
    /// As an offer that has no price yet. A car brings what it wears.
    Shared<MarketSellData> ConverInitialInventoryToMarketData() const;

    Shared<data::CarData> CarData{};
    Shared<data::AccessoryData> AccessoryData{};
    bool IsLocked = false;  ///< By the player, who thus keeps it from being sold.
    data::Quality Quality{};
    int Power = 0;
    int SlotIndex = 0;
};

/// What the player still owns and could put up.
Task<> ShowMarketInventory(int slotIndex, Action<> onDone = {});

enum class SellItemState {
    Editable,  ///< To be put up, or changed once it has run out.
    ViewOnly,  ///< On offer.
};

struct MarketSellItemLayerData {
    MarketInventoryData InventoryData;
    menu::SellItemState SellItemState = menu::SellItemState::Editable;
    Shared<MarketSellData> Listing{};  ///< Absent for what has not been on offer yet.
};
/// Takes the price and the time for which something is on offer.
Task<> ShowMarketSellItemLayer(MarketSellItemLayerData layerData, Action<> onDone = {});

enum class ListingOptionsState {
    Confirm,  ///< Asks once more before it is on offer.
    Modify,   ///< It has run out: offer it again, change it or take it back.
};
/// `isFirstTime` says whether confirming makes a new offer, or changes the one in its slot.
Task<> ShowPopupListingOptions(Shared<MarketSellData> marketSellData, ListingOptionsState state,
                               bool isFirstTime = true, Action<> onDone = {});

/// Sells the next slot.
Task<> ShowPopupBuyMoreSellSlotMarket(int slotPrice, int unlockSlotInd, Action<> onDone = {});

}  // namespace menu
