/*
 * Fills the cells of a chest's contents from the records that the list hands over. Each `LoadData`
 * casts its `std::any` to a `Shared` of one exact record type, and `std::any_cast` throws if the
 * list was built with another. The item cells multiply the section's chance by the item's own
 * chance within it, so a player reads the odds for the whole chest. The accessory and gift cells
 * also keep part of their record for a later tap.
 */
#include "menu/shop/contents/chest_info_cells.h"

#include "data/config/chest_queries.h"
#include "data/display/names.h"
#include "data/records/chests/gacha_config.h"
#include "data/rules/chests/chest_odds.h"
#include "engine/core/describe.h"
#include "menu/shared/events/reward_events.h"
#include "menu/shared/rewards/open.h"
#include "ui/layers/open_layer.h"

namespace menu {

DESCRIBE(InfoChestRate, FIELD(_commonText), FIELD(_rareText), FIELD(_epicText), FIELD(_legendaryText));
DESCRIBE(ChestInfoCarItem, FIELD(carInfoItem), FIELD(carRate));
DESCRIBE(ChestInfoBluePrintItem, FIELD(carInfoItem), FIELD(carRate), FIELD(amountTxt));
DESCRIBE(ChestInfoAccessoryItem, FIELD(accessoryIconDefaultSO), FIELD(accessoryName), FIELD(accessoryIcon),
         FIELD(accessoryRate), METHOD(OnShowPopupPossibleCar));
DESCRIBE(ButtonRewardDailyGift, FIELD(claimButton), METHOD(OnClaimDailyChest));

void InfoChestRate::LoadData(const std::any& data) {
    SetChestRate(*std::any_cast<Shared<ChestTabRateData>>(data));
}

void InfoChestRate::SetChestRate(const ChestTabRateData& data) {
    const auto& chestId = data.ChestData->ChestItem->ChestId;
    // Any tab type but `Car` reads the accessory table, so this row fits only those two sections.
    const auto rates =
        Rules::InPercent(data.TabType == ChestInfoTabType::Car ? ConfigData::GetCarUnlockRateByQuality(chestId)
                                                               : ConfigData::GetAccessoryUnlockRateByQuality(chestId));
    // `GetOrDefault` comes first because the chest may have no entry for a quality. A missing
    // quality and one with a rate of zero both show "-".
    for (const auto& [text, quality] : {std::pair{_commonText, Quality::Common},
                                        {_rareText, Quality::Rare},
                                        {_epicText, Quality::Epic},
                                        {_legendaryText, Quality::Legendary}})
        text->SetText(rates.GetOrDefault(quality) > 0 ? Rules::ToPercentText(rates[quality]) : "-");
}

void ChestInfoCarItem::LoadData(const std::any& data) {
    const auto& item = *std::any_cast<Shared<ChestInfoCarItemData>>(data);
    carInfoItem->SetupData(item.CarId);
    // Both factors are percentages, hence the division: a section at 40 and a car at 25 within it
    // give 40 * 25 / 100 = 10 percent.
    carRate->SetText(Rules::ToPercentText(item.CarRate * item.ItemRate / 100));
}

void ChestInfoBluePrintItem::LoadData(const std::any& data) {
    const auto& item = *std::any_cast<Shared<ChestInfoBluePrintItemData>>(data);
    carInfoItem->SetupData(item.CarId);
    carRate->SetText(Rules::ToPercentText(item.BluePrintRate * item.ItemRate / 100));
    amountTxt->SetText(item.Amount);
}

void ChestInfoAccessoryItem::LoadData(const std::any& data) {
    const auto& item = *std::any_cast<Shared<ChestInfoAccessoryItemData>>(data);
    accessoryName->SetText(TUtilitis::GetAccessoryNameByType(item.AccessoryType));
    accessoryIcon->SetSprite(accessoryIconDefaultSO->GetAccessoryIconDefaultByType(item.AccessoryType).Sprite);
    accessoryRate->SetText(Rules::ToPercentText(item.AccessoryRate * item.ItemRate / 100));
    // Kept for `OnShowPopupPossibleCar`, which gets no data of its own.
    _possibleCars = item.CarPossibleIds;
}

void ChestInfoAccessoryItem::OnShowPopupPossibleCar() {
    ShowPopupPossibleCar({_possibleCars});
}

void ButtonRewardDailyGift::LoadData(const std::any& data) {
    _chestItem = std::any_cast<Shared<ChestItem>>(data);
    // A claim hides the button, so loading the cell again has to bring it back.
    claimButton->GetObject()->SetActive(true);
}

void ButtonRewardDailyGift::OnClaimDailyChest() {
    // Hidden before the claim is raised, so that the button is gone before a second tap could
    // claim again. The event carries the chest from the last `LoadData`.
    claimButton->GetObject()->SetActive(false);
    CloseLayer(LayerType::PopupChestInfoLayer);
    EventManager::OnClaimChestDailyGift.Raise(_chestItem);
}

}  // namespace menu
