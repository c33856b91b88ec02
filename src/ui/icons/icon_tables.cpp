/*
 * Finds pictures in tables held as assets. Each lookup is a linear search by one key field through
 * `EntryOrBlank`, so a missing key gives a default entry with empty sprites instead of an error.
 * Callers therefore test the sprite, not the entry, to learn whether something was found.
 */
#include "ui/icons/icon_tables.h"

#include "data/display/item_facts.h"
#include "engine/core/describe.h"

namespace ui {

DESCRIBE(CombatItemIconSOData, FIELD(id), FIELD(combatItemType), FIELD(icon), FIELD(achieveCombatIcon).Optional());
DESCRIBE(CombatItemIconSO, FIELD(combatItemIconSODatas));
DESCRIBE(RankIconSOData, FIELD(RankId), FIELD(RankIcon));
DESCRIBE(RankIconSO, FIELD(rankIconSODataList));
DESCRIBE(CarMainSkillIconSOData, FIELD(id), FIELD(icon));
DESCRIBE(CarMainSkillIconSO, FIELD(carMainSkillIconSODatas));
DESCRIBE(AccessoryIconDefault, FIELD(Type), FIELD(Sprite));
DESCRIBE(AccessoryIconDefaultSO, FIELD(accessoryIconDefaults));
DESCRIBE_ENUM(AccessoryIndexType, Speed, Acceleration, Durable, Nitro, Payload);
DESCRIBE(AccessoryIndexIconDefault, FIELD(Type), FIELD(Sprite));
DESCRIBE(AccessoryIndexIconSO, FIELD(accessoryIndexIcons));

CombatItemIconSOData CombatItemIconSO::GetIconDisplay(int id) const {
    return EntryOrBlank(combatItemIconSODatas, &CombatItemIconSOData::id, id);
}

// A blank entry still says `Rocket`, the default type, so the type that comes back does not tell
// whether the search succeeded.
CombatItemIconSOData CombatItemIconSO::GetIconDisplay(CombatItemType type) const {
    return EntryOrBlank(combatItemIconSODatas, &CombatItemIconSOData::combatItemType, type);
}

Weak<Sprite> RankIconSO::GetRankIconByRankId(int rankId) const {
    return EntryOrBlank(rankIconSODataList, &RankIconSOData::RankId, rankId).RankIcon;
}

void RankIconSO::SetupRankIcon(Weak<Image> rankIcon, int rankId) const {
    // An unknown rank leaves the old picture in the image and only switches it off. A later call
    // with a known rank replaces the picture before switching the image on again.
    const auto sprite = GetRankIconByRankId(rankId);
    if (sprite) rankIcon->SetSprite(sprite);
    rankIcon->SetEnabled(static_cast<bool>(sprite));
}

CarMainSkillIconSOData CarMainSkillIconSO::GetIconDisplay(int id) const {
    return EntryOrBlank(carMainSkillIconSODatas, &CarMainSkillIconSOData::id, id);
}

AccessoryIconDefault AccessoryIconDefaultSO::GetAccessoryIconDefaultByType(AccessoryType type) const {
    return EntryOrBlank(accessoryIconDefaults, &AccessoryIconDefault::Type, type);
}

// A miss comes back as `Speed`, the default, with an empty sprite.
AccessoryIndexIconDefault AccessoryIndexIconSO::GetAccessoryIndexIconByType(AccessoryIndexType type) const {
    return EntryOrBlank(accessoryIndexIcons, &AccessoryIndexIconDefault::Type, type);
}

}  // namespace ui

namespace data::QuorUtils {

Weak<Sprite> GetAcessoryCombatItemSprite(Weak<ui::CombatItemIconSO> icons, const Shared<AccessoryData>& accessory) {
    // The accessory leads to its combat info, whose `Id` is then the key into the table.
    return GetCombatItemSprite(icons, GetAccessoryCombatInfo(accessory));
}

}  // namespace data::QuorUtils
