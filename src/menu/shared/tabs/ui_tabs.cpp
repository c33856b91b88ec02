#include "menu/shared/tabs/ui_tabs.h"

#include "common/components/hierarchy.h"
#include "engine/core/describe.h"

namespace menu {

DESCRIBE(UITabBase, FIELD(panel).Optional(), FIELD(OnActive));

void UITabBase::SetActive(bool active) {
    SetActiveWithoutNotify(active);
    OnActive.Raise(this, active);
}

void UITabBase::SetActiveWithoutNotify(bool active) {
    Helper::SetActive(panel, active);
    if (active) OnInitPanel();
    _isActive = active;
}

}  // namespace menu
