/*
 * Opens the popups about single items: accessory, blueprint, car pack, car and sale. Most take
 * their item from the player's data or the configuration. The openers read these only when called,
 * so the account has to be loaded by then, but not yet when the static set is built.
 */
#include "data/config/car_queries.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/player/player_data.h"
#include "menu/shared/item_popups/open.h"
#include "menu/shared/items/cars/car_data_object.h"
#include "net/store/garage/cars.h"
#include "net/store/player.h"
#include "tests/driver/screens.h"

namespace driver {
namespace {

Shared<BlueprintDataObject> Blueprint() {
    const auto blueprint = New<BlueprintDataObject>(ConfigData::GetCarById(203), DataManagerStatic::PlayerData());
    // Raises the progress to its goal, so 3 of 10 would become 10 of 10, and both blueprint popups
    // show a full set.
    blueprint->FragmentProgress.first = blueprint->FragmentProgress.second;
    return blueprint;
}

void AskAboutSale() {
    // The equipped car serves as the item because the player has one at hand; its name comes from
    // the configuration by id.
    const auto car = DataManagerStatic::CarDataEquip();
    ShowPopupConfirmTransaction({.Type = TransactionType::Sell,
                                 .ItemName = ConfigData::GetCarById(car->Id)->Name,
                                 .ItemData = car,
                                 .Price = New<Price>({.Cash = 12'500}),
                                 .CancelAction = [] {}});
}

const ScreenSet itemPopups{
    {LayerType::PopupAccessoryDetail,
     [] { ShowPopupAccessoryDetail({DataManagerStatic::PlayerData()->AccessoryDatas.First()}); }},
    {LayerType::PopupBlueprintPreview, [] { ShowPopupBluePrintPreview(Blueprint()); }},
    {LayerType::PopupFragmentRetrive, [] { ShowPopupFragmentRetrieve(Blueprint()); }},
    {LayerType::PopupCarPackInfoLayer, [] { ShowPopupCarPackInfoLayer(ConfigData::GetCarPackById(202), false); }},
    {LayerType::PopupCarDetailLayer, [] { ShowPopupCarDetailLayer({DataManagerStatic::CarDataEquip()}); }},
    {LayerType::PopupConfirmTransactionLayer, AskAboutSale},
};

}  // namespace
}  // namespace driver
