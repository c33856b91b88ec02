#include "menu/workshop/fuse_effects.h"

#include "data/config/accessory_queries.h"
#include "data/config/combat_queries.h"
#include "engine/core/describe.h"
#include "engine/text/strings.h"

namespace menu {

DESCRIBE(WSAccessoryPassive, FIELD(advantageEffectGO), FIELD(disAdvantageEffectGO), FIELD(advantageText),
         FIELD(disAdvantageText));

void WSAccessoryPassive::SetupData(const Shared<AccessoryData>& accessory) {
    Show(*accessory, PassiveEffects::Side::Advantage, advantageEffectGO, advantageText);
    Show(*accessory, PassiveEffects::Side::Disadvantage, disAdvantageEffectGO, disAdvantageText);
}

void WSAccessoryPassive::Show(const AccessoryData& accessory, PassiveEffects::Side side, Weak<SceneObject> line,
                              Weak<Text> text) {
    const auto design = ConfigData::GetAccessoryById(accessory.itemId);
    const auto effects = PassiveEffects::Of(accessory, side);
    const auto effect = effects.IsEmpty() ? nullptr : effects.First();
    const auto now = effect ? PassiveEffects::Strength(*effect, PassiveEffects::Of(*design, side)) : std::nullopt;
    const auto item = now ? ConfigData::GetCombatItemInfoById(effect->id) : nullptr;
    line->SetActive(static_cast<bool>(item));
    if (!item) return;

    const auto next = ConfigData::GetAccessoryById(design->AccessoryUpgradeId);
    const auto then = next ? PassiveEffects::Strength(*effect, PassiveEffects::Of(*next, side)) : std::nullopt;
    text->SetText(Strings::Substring(PassiveEffects::SentenceOfFusion(side, *item, *now, then), 1));
}

}  // namespace menu
