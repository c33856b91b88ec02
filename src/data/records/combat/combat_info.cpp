/*
 * Describes combat items, combat skills and their levels for the wire, with level records nested
 * in their owner's UpgradeInfos.
 */
#include "data/records/combat/combat_info.h"

#include "data/wire/describe_record.h"

namespace data {

DESCRIBE(CombatItemUpgradeInfo, WIRE(1, Level), WIRE(2, UpgradeIndex), WIRE(3, PreviewVideo));
DESCRIBE(CombatItemInfo, WIRE(1, Id), WIRE(2, Name), WIRE(3, DescriptionI2), WIRE(4, BaseIndex), WIRE(5, UpgradeInfos),
         WIRE(6, WeightIndex), WIRE(7, CPPoint), WIRE(8, WeightDiff));
DESCRIBE(CombatSkillUpgradeInfo, WIRE(1, Level), WIRE(2, UpgradeIndex), WIRE(3, PreviewVideo));
// Uses the same eight numbers as CombatItemInfo, but UpgradeInfos holds skill levels here.
DESCRIBE(CombatSkillInfo, WIRE(1, Id), WIRE(2, Name), WIRE(3, DescriptionI2), WIRE(4, BaseIndex), WIRE(5, UpgradeInfos),
         WIRE(6, WeightIndex), WIRE(7, CPPoint), WIRE(8, WeightDiff));
DESCRIBE(ItemUsedInGame, WIRE(1, ItemType), WIRE(2, ItemCount));

}  // namespace data
