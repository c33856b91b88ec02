#pragma once

#include "data/records/enums/combat_enums.h"
#include "data/records/record.h"

namespace data {

/// One level of a combat item.
struct CombatItemUpgradeInfo {
    DESCRIBED(CombatItemUpgradeInfo);

    int Level{};
    Dictionary<SkillEffectType, float> UpgradeIndex{};  ///< The values at this level, not increments.
    String PreviewVideo{};                              ///< Empty for none.
};

/// The design of a combat item. It rates `WeightIndex * CPPoint * level / WeightDiff` in combat power.
struct CombatItemInfo {
    DESCRIBED(CombatItemInfo);

    int Id{};
    String Name{};           ///< A term. It contains the keyword by which a race ability finds its item.
    String DescriptionI2{};  ///< A term.
    Dictionary<SkillEffectType, float> BaseIndex{};
    List<Shared<CombatItemUpgradeInfo>> UpgradeInfos{};  ///< One for each level, in order.
    float WeightIndex{};
    float CPPoint{};
    float WeightDiff{};
};

/// One level of a combat skill; see `CombatItemUpgradeInfo`.
struct CombatSkillUpgradeInfo {
    DESCRIBED(CombatSkillUpgradeInfo);

    int Level{};
    Dictionary<SkillEffectType, float> UpgradeIndex{};
    String PreviewVideo{};
};

/// The design of a car's own combat skill; see `CombatItemInfo`.
struct CombatSkillInfo {
    DESCRIBED(CombatSkillInfo);

    int Id{};
    String Name{};
    String DescriptionI2{};
    Dictionary<SkillEffectType, float> BaseIndex{};
    List<Shared<CombatSkillUpgradeInfo>> UpgradeInfos{};
    float WeightIndex{};
    float CPPoint{};
    float WeightDiff{};
};

/// How often one item was used with success in a race.
struct ItemUsedInGame {
    DESCRIBED(ItemUsedInGame);

    int ItemType{};
    int ItemCount{};
};

}  // namespace data
