#include "spare/menu/shared/items/accessories/accessory_panel_sizes.h"

#include "engine/core/describe.h"
#include "menu/shared/events/accessory_events.h"

namespace menu {

DESCRIBE(AccessoryDetailPanelSize, FIELD(Panel), FIELD(DetailPanel), FIELD(Size));
DESCRIBE(AccessoryComparePanelSize, FIELD(PanelTrans), FIELD(PassiveCurrent), FIELD(PassiveSell), FIELD(Size));

void AccessoryDetailPanelSize::WhenEnabled() {
    EventManager::OnCheckPassiveEffect += Bind(this, &AccessoryDetailPanelSize::OnCheckPassiveEffect);
}

void AccessoryDetailPanelSize::WhenDisabled() {
    EventManager::OnCheckPassiveEffect -= Bind(this, &AccessoryDetailPanelSize::OnCheckPassiveEffect);
}

void AccessoryDetailPanelSize::OnCheckPassiveEffect(bool IsShow) {
    Panel->GetObject()->SetActive(IsShow);
    DetailPanel->SetSizeDelta(Size.at(IsShow ? 0 : 1));
}

void AccessoryComparePanelSize::WhenEnabled() {
    EventManager::OnCheckPassiveCurrent += Bind(this, &AccessoryComparePanelSize::OnCheckPassiveCurrent);
    EventManager::OnCheckPassiveCompare += Bind(this, &AccessoryComparePanelSize::OnCheckPassiveCompare);
}

void AccessoryComparePanelSize::WhenDisabled() {
    EventManager::OnCheckPassiveCurrent -= Bind(this, &AccessoryComparePanelSize::OnCheckPassiveCurrent);
    EventManager::OnCheckPassiveCompare -= Bind(this, &AccessoryComparePanelSize::OnCheckPassiveCompare);
}

void AccessoryComparePanelSize::OnCheckPassiveCurrent(bool IsShowCurrent, bool IsCurrent) {
    IsCurrentShow = IsShowCurrent;
    if (IsCurrent) PassiveCurrent->SetActive(IsShowCurrent);
    SetSizePanel();
}

void AccessoryComparePanelSize::OnCheckPassiveCompare(bool IsShowCompare, bool IsCompare) {
    IsCompareShow = IsShowCompare;
    if (IsCompare) PassiveSell->SetActive(IsShowCompare);
    SetSizePanel();
}

void AccessoryComparePanelSize::SetSizePanel() {
    PanelTrans->SetSizeDelta(Size.at(2 - IsCurrentShow - IsCompareShow));
}

}  // namespace menu
