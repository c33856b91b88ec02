#pragma once

#include "engine/gui/controls/recycling_list.h"
#include "engine/gui/text/text.h"
#include "menu/garage/garage_panel.h"
#include "menu/shared/filters/inventory_popup_filter.h"
#include "menu/shared/items/accessories/inventory_cells.h"

namespace menu {

/// The player's accessories, a tab for each type. A filter narrows them, and a switch shows their combat items in place
/// of their power.
class GarageAccessoryPanel : public GaragePanel {
public:
    DESCRIBED(GarageAccessoryPanel);

    void SetActive(bool isOn) override;
    void ShowPopupAccessoryFilter();
    void ChangeAccessoryTypeView(bool isSkill);

private:
    void WhenCreated() override;

    /// The player sees that type from now on, so nothing of it stays marked as new.
    void LoadAccessoryByType(AccessoryType type);
    void ReloadAccessoryOnGarage();
    void FilterCurrentAccessories();
    void ShowAccessoryDetail(Shared<AccessoryData> accessory);
    Weak<Inventory_PopupFilter> Filter();

    Weak<CanvasGroup> _canvasGroup;
    Weak<SceneObject> _accessoryTabTypeGO;
    Weak<SceneObject> _changeViewTabGO;
    Weak<RecyclingList> _accessoryGridView;
    Weak<Inventory_PopupFilter> _inventoryPopupFilterSource;
    Weak<Text> _titleText;
    Weak<SceneObject> _emptyNote;

    AccessoryType CurrentAccessoryType = AccessoryType::FrontBumper;
    Shared<FilterValue> _currentFilterValue = New<FilterValue>();
    Shared<GarageAccessoryContext> _context = New<GarageAccessoryContext>();
    bool _isOnDurringSkillType = false;
    Weak<Inventory_PopupFilter> _popupAccessoryFilter;
};

}  // namespace menu
