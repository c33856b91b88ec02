/*
 * Keeps the chosen values of an accessory filter, one list per kind, and tests accessories against
 * them. An accessory has to pass all four kinds, and an empty list passes everything. Toggling
 * edits the lists in place, and a change of car types is also announced so that the car toggles
 * can follow.
 */
#include "menu/shared/filters/filter_value.h"

#include <algorithm>

#include "data/config/accessory_queries.h"
#include "data/config/car_queries.h"
#include "menu/shared/events/filter_events.h"

namespace menu {
namespace {

// The checks over all kinds walk this array, so a new kind needs an entry here as well as a list
// in _lists.
constexpr std::array Kinds{FilterType::Quality, FilterType::CombatItem, FilterType::Car, FilterType::CarType};

}  // namespace

FilterValue::FilterValue(const FilterValue& other) {
    // Copies list by list, because copying the handles would leave both filters editing the same
    // lists.
    std::ranges::transform(other._lists, _lists.begin(), &List<int>::Copy);
}

List<int> FilterValue::GetListItemByType(FilterType filterType) const {
    // The enum's number is the index, so it has to lie between 0 and 3; at() throws for anything
    // else.
    return _lists.at(static_cast<std::size_t>(filterType));
}

bool FilterValue::CheckAnyChangeOnFilter() const {
    // Despite its name, the helper returns true when the kind has a chosen value.
    return std::ranges::any_of(Kinds, [this](FilterType kind) { return CheckFilterListNullByType(kind); });
}

bool FilterValue::Accepts(const Shared<AccessoryData>& accessoryData) const {
    return std::ranges::all_of(Kinds,
                               [&](FilterType kind) { return CheckFilterConditionSatisfy(kind, accessoryData); });
}

bool FilterValue::CheckFilterConditionSatisfy(FilterType filterType, const Shared<AccessoryData>& accessoryData) const {
    const auto chosen = GetListItemByType(filterType);
    return chosen.IsEmpty() || chosen.Contains(GetAccessoryValue(filterType, accessoryData));
}

int FilterValue::GetAccessoryValue(FilterType filterType, const Shared<AccessoryData>& accessoryData) {
    // The combat item is stored on the accessory itself, so this kind needs no design lookup.
    if (filterType == FilterType::CombatItem) return accessoryData->combatItemId;

    const auto design = ConfigData::GetAccessoryById(accessoryData->itemId);
    switch (filterType) {
        case FilterType::Quality: return static_cast<int>(design->Quality);
        case FilterType::Car: return design->CarId;
        case FilterType::CarType: return static_cast<int>(ConfigData::GetCarTypeById(design->CarId));
        default: return 0;
    }
}

void FilterValue::OnToggleValueChangeOnListFilter(FilterType filterType, int valueByType, bool isOn) {
    // This is a handle to the stored list, so adding and removing below change the filter itself.
    auto chosen = GetListItemByType(filterType);
    if (!isOn) {
        chosen.Remove(valueByType);
    } else if (!chosen.Contains(valueByType)) {
        chosen.Add(valueByType);
    }
    if (filterType != FilterType::CarType) return;

    // An empty list means no restriction, but sent through OnFilterCarType it would hide every
    // car. Hence the separate event.
    if (chosen.IsEmpty()) {
        EventManager::OnUnselectAllCarType.Raise();
    } else {
        EventManager::OnFilterCarType.Raise(chosen);
    }
}

}  // namespace menu
