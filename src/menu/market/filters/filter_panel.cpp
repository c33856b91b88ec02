#include "menu/market/filters/filter_panel.h"

#include "engine/core/describe.h"

namespace menu {

DESCRIBE(MarketLayer_Filter_Base, FIELD(groups), FIELD(basicFilter), FIELD(advanceFilter), FIELD(buttonReset),
         METHOD(OnReset), METHOD(OnApply), METHOD(OnClose));

DESCRIBE(MarketLayer_CarFilter);
DESCRIBE(MarketLayer_AccessoryFilter);

void MarketLayer_Filter_Base::WhenCreated() {
    for (const auto& group : groups)
        group->OnChangeFilter += Bind(this, [this, kind = group->Kind()] { WhenGroupChanges(kind); });
}

void MarketLayer_Filter_Base::SetShow(bool isShow) {
    GetObject()->SetActive(isShow);
    if (!isShow) return;

    for (const auto& section : basicFilter) section->SetActive(!_isInCatalog);
    advanceFilter->SetAdvanceFilterShow(_isInCatalog, !_isInCatalog);
    for (const auto& group : groups) _startValue[group->Kind()] = group->GetFilterData();
    SetResetButtonActive();
}

void MarketLayer_Filter_Base::ResetAllFilter() {
    _isInCatalog = false;
    OnReset();
}

void MarketLayer_Filter_Base::SetFilterItem(MarketFilterKind kind, int value) {
    ResetAllFilter();
    _isInCatalog = true;
    Group(kind)->Choose({value});
}

MarketFilter MarketLayer_Filter_Base::Applied() const {
    MarketFilter filter;
    for (const auto& group : groups) {
        if (const auto chosen = group->GetFilterData(); !chosen.empty()) filter.Accepted[group->Kind()] = chosen;
    }
    return filter;
}

void MarketLayer_Filter_Base::OnReset() {
    MarketFilter none;
    for (const auto& group : groups) {
        if (IsOffered(group->Kind())) group->Init(none);
    }
    SetResetButtonActive();
}

void MarketLayer_Filter_Base::OnApply() {
    SetShow(false);
    OnClickApply.Raise();
}

bool MarketLayer_Filter_Base::GoBack() {
    if (!GetObject()->IsActiveSelf()) return false;
    OnClose();
    return true;
}

void MarketLayer_Filter_Base::OnClose() {
    SetShow(false);
    // The car models follow the classes and types, which come before them.
    for (const auto& group : groups) {
        if (group->Kind() == MarketFilterKind::CarModel) FillCarModels();
        group->Choose(_startValue[group->Kind()]);
    }
}

void MarketLayer_Filter_Base::WhenGroupChanges(MarketFilterKind kind) {
    if (kind == MarketFilterKind::Class || kind == MarketFilterKind::CarType) FillCarModels();
    SetResetButtonActive();
}

void MarketLayer_Filter_Base::FillCarModels() {
    Group(MarketFilterKind::CarModel)->Init(Applied());
}

void MarketLayer_Filter_Base::SetResetButtonActive() {
    const auto hasChoice = [this](const auto& group) {
        return IsOffered(group->Kind()) && !group->GetFilterData().empty();
    };
    buttonReset->SetInteractable(std::ranges::any_of(groups, hasChoice));
}

/// Those in the sections that the catalogue's choice has hidden are kept.
bool MarketLayer_Filter_Base::IsOffered(MarketFilterKind kind) const {
    const auto holds = [&](const auto& section) { return Group(kind)->GetObject()->IsWithin(section); };
    return !_isInCatalog || !std::ranges::any_of(basicFilter, holds);
}

Weak<MarketLayer_FilterBase> MarketLayer_Filter_Base::Group(MarketFilterKind kind) const {
    return *std::ranges::find_if(groups, [&](const auto& group) { return group->Kind() == kind; });
}

}  // namespace menu
