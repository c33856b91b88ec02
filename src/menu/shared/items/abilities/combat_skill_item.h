#pragma once

#include "data/records/combat/combat_info.h"
#include "engine/gui/controls/toggle.h"
#include "menu/layer.h"
#include "ui/icons/icon_tables.h"

namespace menu {

/// The icon of a combat item, to be chosen among others.
class CombatSkillItem : public Component {
public:
    DESCRIBED(CombatSkillItem);

    virtual void UpdateContent(Shared<CombatItemInfo> itemData);

    Action<Shared<CombatItemInfo>> OnSelectCombatSkillItem;

private:
    void OnSelectItem(bool isSelected);

    std::vector<Weak<Image>> _combatSkillItemImages;
    Weak<CombatItemIconSO> _carCombatItemIconSO;
    Weak<Toggle> _toggle;
    Shared<CombatItemInfo> _currentItemData;
};

}  // namespace menu
