#include "menu/shared/items/abilities/combat_skill_item.h"

#include <utility>

#include "engine/core/describe.h"

namespace menu {

DESCRIBE(CombatSkillItem, FIELD(_combatSkillItemImages), FIELD(_carCombatItemIconSO), FIELD(_toggle),
         METHOD(OnSelectItem));
DESCRIBE(CombatSkillItemScroll, FIELD(_list));

void CombatSkillItem::UpdateContent(Shared<CombatItemInfo> itemData) {
    _currentItemData = itemData;
    const auto icon = _carCombatItemIconSO->GetIconSource(itemData->Id);
    for (const auto& image : _combatSkillItemImages) {
        image->SetSprite(icon);
        image->SetEnabled(static_cast<bool>(icon));
    }
}

void CombatSkillItem::OnSelectItem(bool isSelected) {
    if (isSelected && OnSelectCombatSkillItem) OnSelectCombatSkillItem(_currentItemData);
}

void CombatSkillItemScroll::UpdateData(const List<Shared<CombatItemInfo>>& items) {
    _list->Show<CombatSkillItem>(items, [context = _context](CombatSkillItem& cell, Shared<CombatItemInfo> item) {
        cell.OnSelectCombatSkillItem = context->CombatItemSkillContext;
        cell.UpdateContent(item);
    });
}

void CombatSkillItemScroll::ScrollTo(int index, float duration, Ease easing, Alignment alignment) {
    UpdateSelection(index);
    GlideTo(_list, index, duration, easing, alignment);
}

void CombatSkillItemScroll::UpdateSelection(int index) {
    if (std::exchange(_context->ID, index) != index) _list->Refresh();
}

}  // namespace menu
