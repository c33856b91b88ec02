#include "ui/icons/icon_tables.h"

#include "data/display/item_facts.h"
#include "engine/core/describe.h"

namespace ui {

DESCRIBE(CombatItemIconSOData, FIELD(id), FIELD(combatItemType), FIELD(icon), FIELD(achieveCombatIcon).Optional());
DESCRIBE(CombatItemIconSO, FIELD(combatItemIconSODatas));
DESCRIBE(RankIconSOData, FIELD(RankId), FIELD(RankIcon));
DESCRIBE(RankIconSO, FIELD(rankIconSODataList));

CombatItemIconSOData CombatItemIconSO::GetIconDisplay(int id) const {
    return EntryOrBlank(combatItemIconSODatas, &CombatItemIconSOData::id, id);
}

CombatItemIconSOData CombatItemIconSO::GetIconDisplay(CombatItemType type) const {
    return EntryOrBlank(combatItemIconSODatas, &CombatItemIconSOData::combatItemType, type);
}

Weak<Sprite> RankIconSO::GetRankIconByRankId(int rankId) const {
    return EntryOrBlank(rankIconSODataList, &RankIconSOData::RankId, rankId).RankIcon;
}

void RankIconSO::SetupRankIcon(Weak<Image> rankIcon, int rankId) const {
    const auto sprite = GetRankIconByRankId(rankId);
    if (sprite) rankIcon->SetSprite(sprite);
    rankIcon->SetEnabled(static_cast<bool>(sprite));
}

}  // namespace ui

namespace data::QuorUtils {

Weak<Sprite> GetAcessoryCombatItemSprite(Weak<ui::CombatItemIconSO> icons, const Shared<AccessoryData>& accessory) {
    return GetCombatItemSprite(icons, GetAccessoryCombatInfo(accessory));
}

}  // namespace data::QuorUtils
