#pragma once

#include <vector>

#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/text/text.h"
#include "menu/workshop/open.h"
#include "ui/dynamic_list/dynamic_scroll_view.h"

namespace menu {

class WorkShopLayer;
class WSAccessoryDataPanel;
class WSIngredientSlot;

/// What the workshop's list shows, and in which order. The last four are the qualities.
enum class FuseFilterType { RarityAZ = -1, RarityZA, CommonOnly, RareOnly, EpicOny, LegendaryOnly };
DESCRIBED_ENUM(FuseFilterType);

/// An entry of the list.
struct WSAccessoryData {
    Weak<WSAccessoryDataPanel> AccessoryDataPanel;
    Shared<data::AccessoryData> AccessoryData;
    Shared<data::Accessory> Accessory;  ///< Its design.
};

/// The player's accessories in a list of any length, sorted or narrowed to one quality.
class WSAccessoryScrollData : public Component {
public:
    DESCRIBED(WSAccessoryScrollData);
    using Entries = List<Shared<WSAccessoryData>>;

    void SetupData(Entries entries, FuseFilterType filter);
    void AddData(const Entries& entries);
    void OnFilterAccessory(FuseFilterType filter);

    /// All of them, whatever the filter.
    const Entries& AllData() const { return _allData; }
    /// Those of one quality, as the list sorts them.
    Entries FilterAccessoryByType(Quality quality) const;

private:
    void ReloadScroll(const Entries& shown);

    Weak<DynamicScrollViewData> dynamicScrollViewData;
    Weak<DynamicScrollViewElement> wsAccessoryItemPF;
    Weak<DynamicScrollViewElement> addAccessoryButtonPF;  ///< The last entry, once the player can open chests.
    Weak<SceneObject> emptyStateGO;                       ///< While there is no accessory to show.

    FuseFilterType _currentFilter = FuseFilterType::RarityAZ;
    Entries _allData = Entries::New();
};

struct FilterTabToggle {
    DESCRIBED(FilterTabToggle);

    FuseFilterType Type = FuseFilterType::RarityAZ;
    Weak<engine::Toggle> Toggle;
};

/// The list with its filters, and a slot for the ingredients of each quality.
class WSAccessoryDataPanel : public Component {
public:
    DESCRIBED(WSAccessoryDataPanel);

    /// From the first entry, with every accessory that the player has now.
    void InitDataLayout();
    /// The same, but keeps the filter.
    void ReloadData();
    /// Draws the slots.
    void ResetQuickSelectAmount();
    /// Takes as many ingredients of the quality as the fusion still needs. When there is none to take, it puts them all
    /// back.
    void OnQuickSelectIngredientQuality(Quality quality);

    Weak<WorkShopLayer> Screen() const { return workShopLayer; }

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    List<Shared<WSAccessoryData>> EntriesOf(const List<Shared<AccessoryData>>& accessories);
    List<Shared<AccessoryData>> UsefulIngredients(Quality quality) const;
    /// Narrows the list to the quality. When it shows only that already, it shows everything again.
    void OnSelectWSIngredientSlot(Quality quality);
    /// Marks the filter's toggle, and filters.
    void ShowFiltered(FuseFilterType filter);
    void OnFilterTabClick(FuseFilterType type);
    void OnFilterButtonCLick();
    void OnFilterDimButtonCLick() { filterBoard->SetActive(false); }
    void OnAddAccessoryDataSuccess(List<Shared<AccessoryData>> added);

    Weak<WorkShopLayer> workShopLayer;
    Weak<WSAccessoryScrollData> accessoryScrollData;
    std::vector<Weak<WSIngredientSlot>> ingredientSlots;
    std::vector<FilterTabToggle> filterTabToggles;
    Weak<SceneObject> filterBoard;
    FuseFilterType _filter = FuseFilterType::RarityAZ;
};

/// Whether a fusion may spend it.
bool CanBeIngredient(const AccessoryData& accessory);

}  // namespace menu
