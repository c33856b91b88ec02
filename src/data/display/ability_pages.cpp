/*
 * Gathers the translated name, description, clip and effects of an ability at one level. Both
 * public functions look up a design by its id and hand it to one template. They differ in the
 * prefix of the effect terms and in the kinds of effect that they hide.
 */
#include "data/display/ability_pages.h"

#include <algorithm>
#include <cmath>

#include <fmt/format.h>

#include "common/text/ui_text_content.h"
#include "data/config/combat_queries.h"
#include "engine/content/terms.h"

namespace data {
namespace {

std::string EffectText(std::string_view termPrefix, int id, SkillEffectType type, float value) {
    // These two are counts.
    if (type == SkillEffectType::Usage || type == SkillEffectType::TargetAmount) value = std::floor(value);
    // A term for this one ability wins over the general one: for id 12, the general term with
    // "_12" added is tried first. Without a translation the term itself is shown.
    const auto common = fmt::format("{}{}", termPrefix, EnumName(type));
    const auto own = fmt::format("{}_{}", common, id);
    const auto& term = Terms::Has(own) ? own : common;
    const auto pattern = UITextContent::GetI2(term);
    return pattern.empty() ? term : UITextContent::StringFormat(pattern, value);
}

template <class Info>
AbilityPage PageOf(const Shared<Info>& info, int level, std::string_view termPrefix,
                   std::vector<SkillEffectType> listed) {
    AbilityPage page;
    if (!info) return page;

    page.Name = UITextContent::GetI2(info->Name);
    page.Description = UITextContent::GetI2(info->DescriptionI2);
    for (const auto& upgrade : info->UpgradeInfos) {
        if (upgrade->Level < level) continue;

        const bool isAtThisLevel = upgrade->Level == level;
        if (isAtThisLevel && !upgrade->PreviewVideo.IsNullOrEmpty())
            page.PreviewVideo = "Videos/" + upgrade->PreviewVideo.Str();
        for (const auto& [type, value] : upgrade->UpgradeIndex) {
            // `listed` starts with the hidden kinds and grows with those shown, so one test serves
            // both. At level 2, an effect found in upgrades 2 and 3 appears once, with the value
            // of whichever comes first in the list.
            if (std::ranges::count(listed, type) > 0) continue;
            listed.push_back(type);
            page.Effects.push_back({EffectText(termPrefix, info->Id, type, value), isAtThisLevel});
        }
    }
    return page;
}

}  // namespace

AbilityPage PageOfCombatItem(int combatItemId, int level, std::vector<SkillEffectType> hidden) {
    hidden.push_back(SkillEffectType::Cooldown);
    return PageOf(ConfigData::GetCombatItemInfoById(combatItemId), level, "ui_inforcar_item_skilleffecttype_",
                  std::move(hidden));
}

AbilityPage PageOfCombatSkill(int combatSkillId, int level) {
    return PageOf(ConfigData::GetCombatSkillInfoById(combatSkillId), level, "ui_inforcar_skill_skilleffecttype_", {});
}

}  // namespace data
