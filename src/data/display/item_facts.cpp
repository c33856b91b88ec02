/*
 * Works out the name, the badges and the list order of owned accessories.
 */
#include "data/display/item_facts.h"

#include <tuple>

#include "engine/core/describe.h"
#include "engine/core/log.h"

namespace data {

DESCRIBE_ENUM(ItemState, New, Equiped, Locked);

std::string QuorUtils::GetAccessoryName(const Shared<AccessoryData>& accessory) {
    std::string name;
    // `name` lives outside the lambda, so it is still empty when the missing design makes the
    // lambda fail.
    Guarded("GetAccessoryName",
            [&] { name = TUtilitis::FormatNumberedAccessoryName(GetAccessoryFromAccessoryData(accessory)->Name); });
    return name;
}

List<ItemState> AccessoryHelper::GetAccessoryState(const Shared<AccessoryData>& accessory) {
    auto states = List<ItemState>::New();
    if (accessory->isLocked) states.Add(ItemState::Locked);
    if (!accessory->carDataEquipId.IsNullOrEmpty()) states.Add(ItemState::Equiped);
    if (accessory->isNew) states.Add(ItemState::New);
    return states;
}

int AccessoryHelper::CompairAccessoryDataObject(const Shared<AccessoryData>& x, const Shared<AccessoryData>& y) {
    // An absent `x` against a present `y` gives 1, which puts it last; two absent ones are equal.
    if (!x || !y) return int{!x} - int{!y};

    // The combat item's level goes by the design, so it never parts two that are equal in these.
    const auto order =
        std::tie(y->Quality, y->itemId, y->combatItemId) <=> std::tie(x->Quality, x->itemId, x->combatItemId);
    // `y` stands on the left of the comparison, so a higher `x` gives "less" and thus -1.
    return int{order > 0} - int{order < 0};
}

}  // namespace data
