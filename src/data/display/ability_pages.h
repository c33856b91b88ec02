#pragma once

#include <string>
#include <vector>

#include "data/records/combat/combat_info.h"

namespace data {

/// What an info view tells of a combat item or a car's skill at one level.
struct AbilityPage {
    struct Effect {
        std::string Text;
        bool IsAtThisLevel = true;  ///< Otherwise only a higher level brings it.
    };

    // These are empty when the design lacks the ability.
    std::string Name;
    std::string Description;
    std::vector<Effect> Effects;  ///< Each kind once.
    std::string PreviewVideo;     ///< The address of a clip; empty for none.
};

/// Leaves out the time between two uses, which is the same for every item, and `hidden`.
AbilityPage PageOfCombatItem(int combatItemId, int level, std::vector<SkillEffectType> hidden = {});
AbilityPage PageOfCombatSkill(int combatSkillId, int level);

}  // namespace data
