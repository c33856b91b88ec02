#include "data/display/passive_effects.h"

#include "common/text/ui_text_content.h"
#include "engine/math/scalar.h"
#include "engine/text/strings.h"

namespace data {

List<Shared<ItemPassiveEffectData>> PassiveEffects::Of(const AccessoryData& accessory, Side side) {
    return side == Side::Advantage ? accessory.advantageEffectForItem : accessory.disadvantageEffectForItem;
}

List<Shared<ItemEffectBase>> PassiveEffects::Of(const Accessory& design, Side side) {
    return side == Side::Advantage ? design.AdvantageEffectForItem : design.DisadvantageEffectForItem;
}

std::optional<float> PassiveEffects::Strength(const ItemPassiveEffectData& effect,
                                              const List<Shared<ItemEffectBase>>& designEffects) {
    const auto range = designEffects.Find([&](const auto& each) { return each->Id == effect.id; });
    if (!range) return std::nullopt;
    return range->BaseIndex.At(Math::Clamp01(effect.value));
}

std::string PassiveEffects::Sentence(Side side, const CombatItemInfo& item, float strength) {
    const auto pattern =
        UITextContent::GetI2(side == Side::Advantage ? "ui_garage_advantage" : "ui_garage_disadvantage");
    return UITextContent::StringFormat(pattern, Strings::ToUpper(UITextContent::GetI2(item.Name)),
                                       Math::Round(strength, 1));
}

}  // namespace data
