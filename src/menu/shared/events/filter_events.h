#pragma once

#include "services/events/menu_enums.h"
#include "services/events/slots.h"

namespace menu {
struct FilterValue;
}

/// Filters of lists.
namespace services::EventManager {

inline constexpr Multicast<> OnUnselectAllCarType;
inline constexpr Multicast<FilterType, int, bool> OnSelectFilterType;
inline constexpr Multicast<List<int>> OnFilterCarType;
inline constexpr Multicast<Shared<menu::FilterValue>> OnActiveFilterSaved;
inline constexpr Multicast<> OnResetFilterType;
inline constexpr Multicast<Shared<menu::FilterValue>> OnApplyFilterAccessory;

}  // namespace services::EventManager
