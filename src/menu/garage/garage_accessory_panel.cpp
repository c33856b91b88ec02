#include "menu/garage/garage_accessory_panel.h"

#include "common/text/ui_text_content.h"
#include "data/display/item_facts.h"
#include "engine/core/describe.h"
#include "engine/scene/hidden.h"
#include "engine/scene/instantiate.h"
#include "menu/garage/events.h"
#include "menu/shared/events/accessory_events.h"
#include "menu/shared/events/filter_events.h"
#include "menu/shared/item_popups/open.h"
#include "menu/shared/items/garage_tracking.h"
#include "menu/shared/locks/lock_tab.h"
#include "net/store/garage/accessories.h"
#include "services/events/store_events.h"
#include "ui/basics/widget_tools.h"
#include "ui/layers/layer_base.h"

namespace menu {

DESCRIBE(GarageAccessoryPanel, FIELD(_canvasGroup), FIELD(_accessoryTabTypeGO), FIELD(_changeViewTabGO),
         FIELD(_accessoryGridView), FIELD(_inventoryPopupFilterSource), FIELD(_titleText), FIELD(_emptyNote),
         METHOD(ShowPopupAccessoryFilter), METHOD(ChangeAccessoryTypeView));

void GarageAccessoryPanel::WhenCreated() {
    _context->OnAccessoryItemCliked = Bind(this, &GarageAccessoryPanel::ShowAccessoryDetail);
    EventManager::OnGetCurrentAccessoryViewType.Set(Bind(this, [this] { return _isOnDurringSkillType; }));
    EventManager::OnSelectAccessoryInventoryTab += Bind(this, &GarageAccessoryPanel::LoadAccessoryByType);
    EventManager::OnApplyFilterAccessory += Bind(this, [this](Shared<FilterValue> filter) {
        _currentFilterValue = New<FilterValue>(*filter);
        FilterCurrentAccessories();
    });

    EventManager::RefreshItemOnGarage += Bind(this, &GarageAccessoryPanel::ReloadAccessoryOnGarage);
    EventManager::OnSellAccessorySuccessDone +=
        Bind(this, [this](List<std::pair<int, String>>) { FilterCurrentAccessories(); });
    EventManager::OnFuseAccessorySuccess +=
        Bind(this, [this](Shared<FuseAccessoryResponse>) { FilterCurrentAccessories(); });
    EventManager::OnEquipAccessorySuccessDone +=
        Bind(this, [this](Shared<AccessoryData>, String) { FilterCurrentAccessories(); });
    EventManager::OnUnEquipAccessoryDone += Bind(this, [this](AccessoryType, String) { FilterCurrentAccessories(); });
}

void GarageAccessoryPanel::SetActive(bool isOn) {
    TUtilitis::SetActive(_canvasGroup, isOn);
    _accessoryTabTypeGO->SetActive(isOn);
    _changeViewTabGO->SetActive(isOn);
    if (_popupAccessoryFilter) _popupAccessoryFilter->Close();
    if (!isOn) return;

    TrackOnCarScreen("ui_garage_accessory", "", 0);
    Filter()->OnResetAndApplyFilter();
    _currentFilterValue = New<FilterValue>();
    EventManager::OnLoadAccessoryTypeDefault.Raise();
    LoadAccessoryByType(CurrentAccessoryType);
}

/// Something may have come while the player was elsewhere.
void GarageAccessoryPanel::ReloadAccessoryOnGarage() {
    const bool isInView = _accessoryTabTypeGO->IsActiveSelf() && !IsHidden(*this);
    if (isInView) return LoadAccessoryByType(CurrentAccessoryType);
    FilterCurrentAccessories();
}

void GarageAccessoryPanel::LoadAccessoryByType(AccessoryType type) {
    // Once a long title has shrunk, no later one is larger.
    Layout::FlushFor(_titleText->GetRectTransform());
    _titleText->SetFontSize(_titleText->CurrentLayout().FontSize());
    _titleText->SetText(UITextContent::GetI2("ui_main_sidebar_download_pack_3") + "-" +
                        TUtilitis::GetAccessoryNameByType(type));
    CurrentAccessoryType = type;
    const auto newOnes = DataManagerStatic::GetAllAccessoryOwnedByType().GetOrDefault(type).Where(
        [](const Shared<AccessoryData>& accessory) { return accessory->isNew; });
    if (!newOnes.IsEmpty()) EventManager::ConfirmAccessoryNew.Raise(newOnes);
    FilterCurrentAccessories();
}

void GarageAccessoryPanel::FilterCurrentAccessories() {
    auto shown = DataManagerStatic::GetAllAccessoryOwnedByType()
                     .GetOrDefault(CurrentAccessoryType)
                     .Where([this](const auto& accessory) { return _currentFilterValue->Accepts(accessory); });
    shown.Sort([](const auto& a, const auto& b) { return AccessoryHelper::CompairAccessoryDataObject(a, b) < 0; });
    if (LockTab::IsUnlocked(LockTab::Tab::Chest)) shown.Add(nullptr);  // Leads to more of them.

    _accessoryGridView->Show<Inventory_AccessoryItem>(
        shown, [context = _context](Inventory_AccessoryItem& cell, const Shared<AccessoryData>& accessory) {
            cell.GetObject()->SetActive(true);
            cell.SetContext(context);
            cell.UpdateContent(accessory);
        });
    _emptyNote->SetActive(shown.IsEmpty());
    EventManager::OnUpdateAllTabToggleNotify.CallIfSet();
}

void GarageAccessoryPanel::ShowAccessoryDetail(Shared<AccessoryData> accessory) {
    ShowPopupAccessoryDetail({.AccessoryData = accessory});
    EventManager::OnUpdateAllTabToggleNotify.CallIfSet();
}

void GarageAccessoryPanel::ChangeAccessoryTypeView(bool isSkill) {
    _isOnDurringSkillType = isSkill;
    EventManager::OnChangeAccessoryViewType.Raise(isSkill);
}

void GarageAccessoryPanel::ShowPopupAccessoryFilter() {
    TrackOnCarScreen("ui_garage_accessory_filter", "", 0);
    Filter()->OnLoadingFilterItem();
}

Weak<Inventory_PopupFilter> GarageAccessoryPanel::Filter() {
    if (!_popupAccessoryFilter) {
        _popupAccessoryFilter = Instantiate(_inventoryPopupFilterSource, FindInParents<LayerBase>());
        _popupAccessoryFilter->Close();
    }
    return _popupAccessoryFilter;
}

}  // namespace menu
