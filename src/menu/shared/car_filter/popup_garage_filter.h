#pragma once

#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/controls/scroll_view.h"
#include "engine/gui/graphics/image.h"
#include "engine/tasks/cancellation.h"
#include "menu/shared/car_filter/garage_filter_data.h"
#include "ui/pools/mono_pool.h"
#include "ui/toggles/toggle_effector_pro.h"

namespace menu {

class PopupGarageFilter;

/// A car model that the filter can be narrowed to.
class CarFilterElement : public Component {
public:
    DESCRIBED(CarFilterElement);

    void Setup(Shared<Car> design, Weak<PopupGarageFilter> popup, bool isOn);

private:
    void WhenCreated() override;

    Weak<ToggleEffectorPro> toggleEffectorPro;
    Weak<Image> carIconImg;
    Weak<PopupGarageFilter> _popupGarageFilter;
    Shared<Car> _design;
    CancellationSource _iconLoad;
};

// The toggles of a group. The one whose value is below 1 stands for all the others.

struct GarageFilterCategory {
    DESCRIBED(GarageFilterCategory);

    data::CarCategory CarCategory{};
    Weak<ToggleEffectorPro> Toggle;
};
struct GarageFilterRarity {
    DESCRIBED(GarageFilterRarity);

    data::Quality Quality{};
    Weak<ToggleEffectorPro> Toggle;
};
struct GarageFilterCarType {
    DESCRIBED(GarageFilterCarType);

    data::CarType CarType{};
    Weak<ToggleEffectorPro> Toggle;
};

/// Lets the player narrow a list of their cars. The list sees the choice only once it is applied. The back key closes
/// the popup alone.
class PopupGarageFilter : public Component {
public:
    DESCRIBED(PopupGarageFilter);

    void SetGaragePanel(Weak<IOwnerCarPanel> panel);
    /// Opens with what was applied last.
    void SetActive(bool isOn);
    void OnHandleFilterCarItemClick(bool isOn, CarType carType, int id);

private:
    void WhenCreated() override;
    void LateInFrame() override;

    void ReSetupFilter();
    void ResetAllFilter();
    void OnApplyFilter();
    void UpdateResetButton();
    /// Lists the models that the groups leave, and forgets the chosen ones that are no longer there.
    void SetupCarFilterItem();
    void ShowGroups();

    template <class Entry, class Value>
    void Wire(const std::vector<Entry>& entries, Value Entry::* valueOf, std::vector<Value> GarageFilterData::* group);
    template <class Value>
    static void Choose(std::vector<Value>& chosen, Value value, bool isOn);

    Weak<CanvasGroup> canvasGroup;
    Weak<Button> resetButton;
    Weak<Button> applyButton;
    std::vector<Weak<Button>> exitButtons;
    std::vector<GarageFilterCategory> categoryToggles;
    std::vector<GarageFilterRarity> rarityToggles;
    std::vector<GarageFilterCarType> carTypeToggles;
    Weak<CarFilterElement> carFilterElementPF;
    Weak<RectTransform> carFilterContainer;

    MonoPool<CarFilterElement> _carFilterElementHolder;
    GarageFilterData Data;     ///< As the toggles stand.
    GarageFilterData OldData;  ///< As applied.
    Weak<IOwnerCarPanel> _ownerCarPanel;
    int _screen = 0;        ///< The entry of the layer stack over which it lies.
    bool _isOnTop = false;  ///< It then takes the back key.
};

}  // namespace menu
