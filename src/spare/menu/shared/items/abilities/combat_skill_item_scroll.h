#pragma once

#include "data/records/combat/combat_info.h"
#include "menu/shared/lists/list_glide.h"

namespace menu {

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
