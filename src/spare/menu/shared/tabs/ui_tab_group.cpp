#include "spare/menu/shared/tabs/ui_tab_group.h"

#include "common/components/hierarchy.h"
#include "engine/core/describe.h"

namespace menu {

DESCRIBE(UITabGroup, FIELD(tabBases));

void UITabGroup::WhenCreated() {
    if (tabBases.empty()) tabBases = FindAllInChildren<UITabBase>();
    for (const auto& tab : tabBases) tab->OnActive += Bind(this, &UITabGroup::CloseOthers);
}

void UITabGroup::CloseOthers(Weak<UITabBase> tab, bool isOn) {
    if (!isOn) return;
    for (const auto& each : tabBases) each->SetActiveWithoutNotify(each == tab);
}

}  // namespace menu
