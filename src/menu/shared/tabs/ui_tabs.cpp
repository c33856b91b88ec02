#include "menu/shared/tabs/ui_tabs.h"

#include "common/components/hierarchy.h"
#include "engine/core/describe.h"

namespace menu {

DESCRIBE(UITabBase, FIELD(panel).Optional(), FIELD(OnActive));
DESCRIBE(UITabGroup, FIELD(tabBases));

void UITabBase::SetActive(bool active) {
    SetActiveWithoutNotify(active);
    OnActive.Raise(this, active);
}

void UITabBase::SetActiveWithoutNotify(bool active) {
    Helper::SetActive(panel, active);
    if (active) OnInitPanel();
    _isActive = active;
}

void UITabGroup::WhenCreated() {
    if (tabBases.empty()) tabBases = FindAllInChildren<UITabBase>();
    for (const auto& tab : tabBases) tab->OnActive += Bind(this, &UITabGroup::CloseOthers);
}

void UITabGroup::CloseOthers(Weak<UITabBase> tab, bool isOn) {
    if (!isOn) return;
    for (const auto& each : tabBases) each->SetActiveWithoutNotify(each == tab);
}

}  // namespace menu
