/*
 * Fills the small cells that show a combat item's icon and level. The CombatItemElement family
 * takes its item from a CombatItemLevel and stores it in Data, which ShowIcon and the comparison
 * read later. The CarCombatItem family has its item type set as a field, so only the progress
 * changes after creation.
 */
#include "menu/shared/items/abilities/combat_item_cells.h"

#include "engine/core/describe.h"
#include "menu/shared/items/change_colors.h"
#include "ui/setters/safe_setters.h"

namespace menu {

DESCRIBE(CombatItemElement, FIELD(combatItemIconSO), FIELD(iconImg), FIELD(levelTxt), FIELD(TextDefaultColor));
DESCRIBE(UpgradeCombatItemElement, FIELD(mainButton), FIELD(bgImage));
DESCRIBE(CarCombatItem, FIELD(combatItemType), FIELD(_icon), FIELD(_levelText), FIELD(combatItemIconSOData));
DESCRIBE(CarCombatItemLevelExtend, FIELD(_toggle));

void CombatItemElement::SetupData(Shared<CombatItemLevel> combatItemLevel) {
    Data = combatItemLevel;
    ShowLevel(Data->Level, TextDefaultColor);
    ShowIcon();
    GetObject()->SetActive(true);
}

void CombatItemElement::ShowLevel(int level, Color color) {
    levelTxt->SetText(std::to_string(level) + "/10");
    levelTxt->SetColor(color);
}

void CombatItemElement::ShowIcon() {
    QuorUtils::TrySetSprite(iconImg, combatItemIconSO->GetIconSource(Data->CombatItemId));
}

void UpgradeCombatItemElement::WhenCreated() {
    // The button is hooked up once and reads _clickAction at the tap, so a repeated SetupData
    // swaps the action without adding a second handler.
    mainButton->OnClick += Bind(this, [this] {
        if (_clickAction) _clickAction();
    });
}

void UpgradeCombatItemElement::SetupData(Shared<CombatItemLevel> combatItemLevel, int levelAdd, Action<> clickAction) {
    Data = combatItemLevel;
    _clickAction = std::move(clickAction);
    // Data keeps the unchanged level: level 4 with a levelAdd of 2 shows "6/10" while Data->Level
    // stays 4.
    ShowLevel(Data->Level + levelAdd, ColorOfChange(levelAdd));
    ShowIcon();
}

void UpgradeCombatItemElement::SetComparedResult(int comparedLevel, Color betterColor, Color worstColor,
                                                 Color /*equalColor*/) {
    // Compares Data->Level, without any levelAdd: level 3 against 5 gets worstColor.
    SetTextColor(Data->Level > comparedLevel ? betterColor : Data->Level < comparedLevel ? worstColor : Colors::White);
}

void CarCombatItem::WhenCreated() {
    QuorUtils::TrySetSprite(_icon, combatItemIconSOData->GetIconSource(combatItemType));
}

void CarCombatItem::LoadLevelItem(Progress level) {
    _levelText->SetText(fmt::format("{}/{}", level.Current, level.Maximum));
    _levelText->SetColor(level.Current == level.Maximum ? Colors::Green : Colors::White);
}

void CarCombatItemLevelExtend::LoadLevelItem(Progress level) {
    // Undoes an earlier LoadNoneData, which switches only the toggle and leaves the level text
    // alone.
    LoadToggleValue(true);
    CarCombatItem::LoadLevelItem(level);
}

}  // namespace menu
