/*
 * Opens the cash shop and the popups about chests and missing currency. Chest designs come from
 * the configuration by id, while amounts, prices and times are written here.
 */
#include "data/config/chest_queries.h"
#include "data/records/player/player_data.h"
#include "data/rules/chests/chest_opening.h"
#include "menu/shop/open.h"
#include "net/store/player.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

void OpenChest() {
    // One request feeds both the reward generator and the lookup of the chest, so the rewards and
    // the picture belong to the same design. It asks for three chests at once.
    const OpenChestRequestData request{.ChestAmount = 3, .ChestId = "1002"};
    ShowOpenChestLayer(
        {.ChestRewardData = Rules::GenerateChestRewards(*DataManagerStatic::PlayerData(), request, "device"),
         .ChestItem = ConfigData::GetChestItemById(request.ChestId)});
}

void OpenContents() {
    ShowPopupChestInfoLayer({.ChestItem = ConfigData::GetChestItemById("6")});
}

// Has 28 gold of the 40 required, so 12 are missing.
void OfferMoreCurrency() {
    ShowPopupMoreCurrencyLayer({.CurrencyId = CurrencyId::Gold, .CurrentValue = 28, .RequiredValue = 40});
}

// The chest is made here and is not added to the player's. Price and time are given separately and
// are not worked out from it.
void OpenChestInProgress() {
    const auto chest = New<BattleChestItem>(
        {.State = BattleChestState::ReadyToUnlock, .Difficulty = DifficultType::Normal, .ChestId = "3102"});
    ShowPopupChestInProgress({.BattleChestItem = chest, .DefaultPrice = 20, .DefaultTimeTxt = "2h 0m"});
}

const ScreenSet shopScreens{
    {LayerType::ShopCashLayer, [] { ShowShopCashLayer(); }},
    {LayerType::OpenChestLayer, OpenChest, "FlipCardsButton"},
    {LayerType::PopupChestInfoLayer, OpenContents},
    {LayerType::PopupMoreCurrencyLayer, OfferMoreCurrency},
    {LayerType::PopupChestInProgressLayer, OpenChestInProgress},
};

}  // namespace
}  // namespace driver
