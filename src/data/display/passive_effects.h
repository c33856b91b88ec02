#pragma once

#include <optional>
#include <string>

#include "data/records/accessories/accessory.h"
#include "data/records/accessories/accessory_data.h"
#include "data/records/combat/combat_info.h"

/// How an accessory changes what one combat item does to its car. An advantage weakens the item, and a disadvantage
/// makes it stronger.
namespace data::PassiveEffects {

enum class Side { Advantage, Disadvantage };

/// Those of an owned accessory; null when it has no list.
List<Shared<ItemPassiveEffectData>> Of(const AccessoryData& accessory, Side side);
/// Those that its design can have.
List<Shared<ItemEffectBase>> Of(const Accessory& design, Side side);

/// In percent, by the effect's own roll. Nothing when the design cannot have the effect.
std::optional<float> Strength(const ItemPassiveEffectData& effect, const List<Shared<ItemEffectBase>>& designEffects);

/// With the item's name in capitals and the strength to one decimal. The first character may be left out.
std::string Sentence(Side side, const CombatItemInfo& item, float strength);
/// The same with what a fusion adds to the strength, or takes from it. Without a next quality `then` is absent.
std::string SentenceOfFusion(Side side, const CombatItemInfo& item, float now, std::optional<float> then);

}  // namespace data::PassiveEffects
