/*
 * Fills one accessory cell with its quality background, icon, set, payload and signs, plus one of
 * two panels for combat power or combat item. SetupData does the whole job and stores the
 * accessory, its design and its power, which the two panel methods then read. ChangeViewState runs
 * SetupData again with the stored accessory to switch panels.
 */
#include "menu/shared/items/accessories/accessory_data_item.h"

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "data/config/combat_queries.h"
#include "data/display/icon_keys.h"
#include "data/rules/cars/combat_power.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "menu/shared/items/car_screen_state.h"
#include "ui/icons/item_pictures.h"
#include "ui/setters/safe_setters.h"

namespace menu {

// Optional fields are handed to the Try setters or to ShowAccessorySet. The text fields
// combatPowerTxt and levelCombatItemTxt are written directly, so a cell needs them for the view
// states that it shows.
DESCRIBE(AccessoryDataItem, FIELD(accessoryQualityDisplaySO), FIELD(combatItemIconSO), FIELD(backgroundImg).Optional(),
         FIELD(subBackgroundImg).Optional(), FIELD(accessoryIconImg), FIELD(accessorySetIcon).Optional(),
         FIELD(equipSignGO).Optional(), FIELD(lockSignGO).Optional(), FIELD(combatPowerStateGO).Optional(),
         FIELD(combatPowerTxt), FIELD(combatSkillStateGO).Optional(), FIELD(combatItemIconImg).Optional(),
         FIELD(levelCombatItemTxt), FIELD(payloadCapacityTxt).Optional());

void AccessoryDataItem::SetupData(Shared<data::AccessoryData> accessoryData, AccessoryViewState viewState,
                                  bool combatPowerInRange) {
    if (!accessoryData) return;

    Accessory = ConfigData::GetAccessoryById(accessoryData->itemId);
    // An accessory without a design or a model hides the whole cell. AccessoryData is then not
    // updated and keeps its earlier value.
    if (!Accessory || Accessory->Model.IsNull()) return GetObject()->SetActive(false);

    AccessoryData = accessoryData;
    // Comes from the shared screen state, whereas the panels below follow the viewState argument.
    CurrentViewState = CarScreenState::Current().CurrentViewState;
    CombatPowerIndex = CombatPowerHelper::CalculateCombatPower(accessoryData);

    const auto display = accessoryQualityDisplaySO->GetQualityDisplay(Accessory->Quality);
    QuorUtils::TrySetSprite(backgroundImg, display.backGround);
    QuorUtils::TrySetSprite(subBackgroundImg, display.subBackGround);
    ShowLatest(accessoryIconImg, IconKeys::OfAccessory(*Accessory), _iconLoad);
    ShowAccessorySet(accessorySetIcon, *Accessory);
    QuorUtils::TrySetText(payloadCapacityTxt, ToText(ConfigData::GetAccessoryPayloadCapacity(accessoryData), "N0"));

    const bool isEquipped = !accessoryData->carDataEquipId.IsNullOrEmpty();
    QuorUtils::TrySetActive(equipSignGO, isEquipped);
    // An equipped accessory shows the lock sign too, even if it is not locked itself.
    QuorUtils::TrySetActive(lockSignGO, isEquipped || accessoryData->isLocked);

    QuorUtils::TrySetActive(combatPowerStateGO, viewState == AccessoryViewState::CombatPower);
    QuorUtils::TrySetActive(combatSkillStateGO, viewState == AccessoryViewState::CombatSkill);
    // Must come after AccessoryData, Accessory and CombatPowerIndex are set, as both methods read
    // them instead of taking parameters.
    if (viewState == AccessoryViewState::CombatPower) ShowCombatPower(combatPowerInRange);
    if (viewState == AccessoryViewState::CombatSkill) ShowCombatItem();
}

void AccessoryDataItem::ShowCombatPower(bool inRange) {
    // Without a range, best equals the present power and one number is shown. With one, a power of
    // 120 and a maximum of 150 give "120~150", and an accessory already at 150 gives just "150".
    const int best = inRange ? CombatPowerHelper::CalculateCombatPowerMax(AccessoryData) : CombatPowerIndex;
    const auto power = std::to_string(CombatPowerIndex);
    combatPowerTxt->SetText(CombatPowerIndex < best ? power + "~" + std::to_string(best) : std::to_string(best));
}

void AccessoryDataItem::ShowCombatItem() {
    QuorUtils::TrySetSprite(combatItemIconImg, combatItemIconSO->GetIconSource(AccessoryData->combatItemId));
    // The bonus follows from the quality of the design, while the icon follows from the item id
    // stored with this accessory.
    levelCombatItemTxt->SetText("+" + std::to_string(ConfigData::GetLevelCombatItem(Accessory->Quality)));
}

void AccessoryDataItem::ChangeViewState(AccessoryViewState viewState) {
    // Before the first successful SetupData there is nothing to redraw. The range argument is left
    // to its default here.
    if (AccessoryData) SetupData(AccessoryData, viewState);
}

}  // namespace menu
