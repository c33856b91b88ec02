/*
 * Shows one combat item's icon on several images and passes the item to a callback when its toggle
 * is switched on.
 */
#include "menu/shared/items/abilities/combat_skill_item.h"

#include "engine/core/describe.h"
#include "menu/layer.h"

namespace menu {

DESCRIBE(CombatSkillItem, FIELD(_combatSkillItemImages), FIELD(_carCombatItemIconSO), FIELD(_toggle),
         METHOD(OnSelectItem));

void CombatSkillItem::UpdateContent(Shared<CombatItemInfo> itemData) {
    _currentItemData = itemData;
    const auto icon = _carCombatItemIconSO->GetIconSource(itemData->Id);
    for (const auto& image : _combatSkillItemImages) {
        image->SetSprite(icon);
        // Without an icon the image is disabled.
        image->SetEnabled(static_cast<bool>(icon));
    }
}

void CombatSkillItem::OnSelectItem(bool isSelected) {
    // Switching off also arrives here, and is not passed on.
    if (isSelected && OnSelectCombatSkillItem) OnSelectCombatSkillItem(_currentItemData);
}

}  // namespace menu
