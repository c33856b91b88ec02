#pragma once

#include <array>

#include "data/records/accessories/accessory_data.h"
#include "menu/layer.h"
#include "services/events/menu_enums.h"

namespace menu {

/// Which accessories a list shows. Within a kind any of the chosen values will do, and a kind without one lets all
/// pass.
struct FilterValue {
    FilterValue() = default;
    FilterValue(const FilterValue& other);  ///< With lists of its own.
    FilterValue& operator=(const FilterValue&) = delete;

    List<int> GetListItemByType(FilterType filterType) const;
    bool CheckFilterListNullByType(FilterType filterType) const { return !GetListItemByType(filterType).IsEmpty(); }
    bool CheckHasKeyFilter(FilterType filterType, int value) const {
        return GetListItemByType(filterType).Contains(value);
    }
    bool CheckAnyChangeOnFilter() const;

    bool CheckFilterConditionSatisfy(FilterType filterType, const Shared<AccessoryData>& accessoryData) const;
    /// Whether it passes every kind.
    bool Accepts(const Shared<AccessoryData>& accessoryData) const;
    /// What the kind goes by. The quality is the design's.
    static int GetAccessoryValue(FilterType filterType, const Shared<AccessoryData>& accessoryData);

    /// Tells the toggles of the cars when the car types change.
    void OnToggleValueChangeOnListFilter(FilterType filterType, int valueByType, bool isOn);

private:
    std::array<List<int>, 4> _lists{List<int>::New(), List<int>::New(), List<int>::New(), List<int>::New()};
};

}  // namespace menu
