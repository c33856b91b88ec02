/*
 * Turns the passive effects of an accessory into the sentences that menus show. `Of` picks the
 * list for one side, `Strength` finds an effect's percentage among those of the design, and
 * `Sentence` or `SentenceOfFusion` puts it into the translated pattern of that side. Nothing is
 * kept between calls.
 */
#include "data/display/passive_effects.h"

#include <cmath>

#include <fmt/core.h>

#include "common/text/ui_text_content.h"
#include "engine/math/scalar.h"
#include "engine/text/format.h"
#include "engine/text/strings.h"

namespace data {
namespace {

std::string Pattern(PassiveEffects::Side side) {
    return UITextContent::GetI2(side == PassiveEffects::Side::Advantage ? "ui_garage_advantage"
                                                                        : "ui_garage_disadvantage");
}

std::string NameOf(const CombatItemInfo& item) {
    return Strings::ToUpper(UITextContent::GetI2(item.Name));
}

}  // namespace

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
    return UITextContent::StringFormat(Pattern(side), NameOf(item), Math::Round(strength, 1));
}

// Without a next quality the whole strength takes the gain tint, on either side. With no change
// the plain sentence is enough.
std::string PassiveEffects::SentenceOfFusion(Side side, const CombatItemInfo& item, float now,
                                             std::optional<float> then) {
    constexpr std::string_view gain = "#60FF00";
    const auto tinted = [](std::string_view tint, const std::string& text) {
        return fmt::format("<color={}>{}</color>", tint, text);
    };
    const auto pattern = Pattern(side);
    const auto strength = ToText(Math::Round(now, 1));
    const float change = then.value_or(now) - now;
    if (!then) return UITextContent::StringFormat(pattern, NameOf(item), tinted(gain, strength));
    if (change == 0) return Sentence(side, item, now);

    // The unit comes after each of the two numbers.
    const auto end = pattern.rfind('}') + 1;
    // Whatever follows the last placeholder counts as the unit, so the strength has to be the last
    // thing the pattern fills in. With "%" there, going from 12.5 to 15 reads "12.5% + 2.5%". The
    // sign follows the change, but the tint follows the side.
    const auto unit = pattern.substr(end);
    const auto added = (change > 0 ? " + " : " - ") + ToText(Math::Round(std::abs(change), 1)) + unit;
    return UITextContent::StringFormat(pattern.substr(0, end), NameOf(item),
                                       strength + unit + tinted(side == Side::Advantage ? gain : "#FF0000", added));
}

}  // namespace data
