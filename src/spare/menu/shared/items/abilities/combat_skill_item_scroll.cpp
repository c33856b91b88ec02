#include "spare/menu/shared/items/abilities/combat_skill_item_scroll.h"

#include <utility>

#include "engine/core/describe.h"
#include "menu/shared/items/abilities/combat_skill_item.h"

namespace menu {

DESCRIBE(CombatSkillItemScroll, FIELD(_list));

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
