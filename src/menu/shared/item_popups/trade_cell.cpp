/*
 * Draws either a car or an accessory in one cell, with its picture, quality colours, combat power
 * and price. SetCarData and SetAccessoryData both go through ShowKind, so the same cell can change
 * from one kind to the other. SetPrice is a separate step that shows the amount and also keeps it
 * as a reward. TriggerEffectSell plays that reward, and does nothing if no price was ever set.
 */
#include "menu/shared/item_popups/trade_cell.h"

#include "common/pools/pool.h"
#include "data/config/text_queries.h"
#include "data/display/icon_keys.h"
#include "data/display/item_facts.h"
#include "data/rules/cars/combat_power.h"
#include "data/rules/economy/currencies.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "ui/icons/item_pictures.h"
#include "ui/setters/safe_setters.h"

namespace menu {

DESCRIBE(CarOrAccessoryCellItem, FIELD(carQualityDisplaySO), FIELD(accessoryQualityDisplaySO), FIELD(combatItemIconSO),
         FIELD(carBgImage), FIELD(pricePanel), FIELD(imageIcon), FIELD(textName), FIELD(textSubName), FIELD(textLevel),
         FIELD(textPower), FIELD(carIconImg), FIELD(itemInfo), FIELD(combatItemIconImg), FIELD(levelCombatItemTxt),
         FIELD(Icon), FIELD(textPrice), FIELD(_rewardEffect_PF));

// Each part is set for both kinds, on or off, so nothing of the previous kind stays visible.
void CarOrAccessoryCellItem::ShowKind(bool isCar) {
    textLevel->GetObject()->SetActive(isCar);
    textSubName->GetObject()->SetActive(isCar);
    carIconImg->GetObject()->SetActive(!isCar);
    itemInfo->SetActive(!isCar);
}

void CarOrAccessoryCellItem::ShowQuality(Weak<Sprite> background, Color priceColor) {
    // Without a background the cell keeps its sprite and its price colour, so the two still belong
    // together.
    if (!background) return;
    carBgImage->SetSprite(background);
    pricePanel->SetColor(priceColor);
}

void CarOrAccessoryCellItem::SetCarData(const Shared<CarData>& carData,
                                        const List<Shared<AccessoryData>>& attachedAccessories) {
    const auto design = QuorUtils::GetCarByCarData(carData);
    const auto quality = carQualityDisplaySO->GetQualityDisplay(carData->Quality);
    // The last argument is true when at least one accessory was passed, and false for an empty
    // list.
    const int power =
        CombatPowerHelper::CalculateCombatPower(carData, attachedAccessories, !attachedAccessories.IsEmpty());
    ShowKind(true);
    ShowQuality(quality.backGround, quality.ColorPrice);
    textLevel->SetText(QuorUtils::GetCarLevelTxt(carData));
    textName->SetText(design->Name);
    textSubName->SetText(ConfigData::GetI2CarTypeByID(design->Id));
    textPower->SetText(std::to_string(power));
    // Both kinds write to imageIcon and so share _iconLoad; the small car picture and the currency
    // have their own sources.
    ui::ShowLatest(imageIcon, IconKeys::OfCar(*design), _iconLoad);
}

void CarOrAccessoryCellItem::SetAccessoryData(const Shared<AccessoryData>& accessoryData) {
    const auto design = QuorUtils::GetAccessoryFromAccessoryData(accessoryData);
    // An accessory's quality comes from its design, whereas a car's is read from the player's own
    // record.
    const auto quality = accessoryQualityDisplaySO->GetQualityDisplay(design->Quality);
    ShowKind(false);
    ShowQuality(quality.backGround, quality.ColorPrice);
    ShowCombatItem(*accessoryData, design->Quality);
    textName->SetText(TUtilitis::FormatAccessoryName(design));
    // The sign marks a bonus: a power of 120 reads "+120" here, but "120" for a car.
    textPower->SetText("+" + std::to_string(CombatPowerHelper::CalculateCombatPower(accessoryData)));
    ui::ShowLatest(imageIcon, IconKeys::OfAccessory(*design), _iconLoad);
    if (const auto car = ConfigData::GetCarById(design->CarId))
        ui::ShowLatest(carIconImg, IconKeys::OfCar(*car), _carIconLoad);
}

void CarOrAccessoryCellItem::ShowCombatItem(const AccessoryData& accessoryData, Quality quality) {
    QuorUtils::TrySetSprite(combatItemIconImg, combatItemIconSO->GetIconSource(accessoryData.combatItemId));
    levelCombatItemTxt->SetText("+" + std::to_string(ConfigData::GetLevelCombatItem(quality)));
}

void CarOrAccessoryCellItem::SetPrice(const Shared<Price>& price) {
    if (!price) return;

    // The result is dereferenced at once, so the price must be in a currency that the rules know.
    const auto& currency = *Rules::FindCurrency(Rules::PaidWith(*price));
    const int amount = currency.PartOf(*price);
    ui::ShowLatest(Icon, std::string(currency.Icon), _currencyIconLoad);
    textPrice->SetText(ToText(amount, "N0"));
    // Built from the same currency and amount as the text: a price shown as 250 sends 250 flying.
    _rewardItem = RewardItem::Granted(RewardType::Currency, static_cast<int>(currency.Id), amount);
}

void CarOrAccessoryCellItem::TriggerEffectSell() {
    if (_rewardItem) Pool::GetFromPool(_rewardEffect_PF)->Play(_rewardItem, GetTransform());
}

}  // namespace menu
