#pragma once

#include "engine/gui/controls/button.h"
#include "menu/shared/filters/filter_toggles.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// Lets the player narrow a list of accessories. What they choose counts once they apply it. The list holds this popup,
/// and listens to `EventManager::OnApplyFilterAccessory`.
class Inventory_PopupFilter : public Component {
public:
    DESCRIBED(Inventory_PopupFilter);

    /// Shows the popup, with what is applied.
    void OnLoadingFilterItem();
    /// Back to a list of everything, without telling anybody.
    void OnResetAndApplyFilter() { _applyFilterValue = New<FilterValue>(); }
    void OnApplyFilterAccessory();
    void ResetFilterValue();
    void Close() { GetObject()->SetActive(false); }

    // Copies.
    Shared<FilterValue> CurrentFilterValue() const { return New<FilterValue>(*_currentFilterValue); }
    Shared<FilterValue> ApplyFilterValue() const { return New<FilterValue>(*_applyFilterValue); }

    static void SortCarSelectedByCarType(List<int>& carSelect);

private:
    void WhenCreated() override;
    void WhenDestroyed() override;

    void OnSelectFilterType(FilterType filterType, int valueByType, bool isOn);
    void SetActiveResetButtonState(const FilterValue& filterValue);
    void LoadCombatItems();
    void LoadCars();

    Weak<CarOwned> _filterCarOwned;
    Weak<Transform> _filterCarContainer;
    Weak<SceneObject> _filterCarSection;  ///< Hidden while there is no car to choose.
    Weak<FilterCombatItem> _filterCombatItem;
    Weak<Transform> _filterItemTypeContainer;
    Weak<CombatItemIconSO> _carCombatItemIconSO;
    Weak<Button> _resetButton;

    MonoPool<CarOwned> _filterCarTypePool;
    MonoPool<FilterCombatItem> _filterItemTypePool;
    Shared<FilterValue> _currentFilterValue = New<FilterValue>();  ///< As the toggles stand.
    Shared<FilterValue> _applyFilterValue = New<FilterValue>();
};

}  // namespace menu
