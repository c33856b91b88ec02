#pragma once

#include "data/records/combat/combat_info.h"
#include "engine/gui/controls/toggle.h"
#include "menu/shared/lists/list_glide.h"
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

/// What the cells of one list share.
struct CombatSkillItemContext {
    int ID = -1;  ///< The index of the chosen cell.
    Action<Shared<CombatItemInfo>> CombatItemSkillContext;
};

/// A scrolling list of them.
class CombatSkillItemScroll : public Component {
public:
    DESCRIBED(CombatSkillItemScroll);

    void UpdateData(const List<Shared<CombatItemInfo>>& items);
    /// Before `UpdateData`.
    void OnCellClicked(Action<Shared<CombatItemInfo>> callBackAction) {
        _context->CombatItemSkillContext = std::move(callBackAction);
    }
    void ScrollTo(int index, float duration, Ease easing, Alignment alignment);
    void UpdateSelection(int index);

private:
    Weak<RecyclingList> _list;
    Shared<CombatSkillItemContext> _context = New<CombatSkillItemContext>();
};

}  // namespace menu
