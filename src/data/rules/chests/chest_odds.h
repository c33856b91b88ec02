#pragma once

#include <string>

#include "data/config/weighted_random.h"
#include "data/records/chests/chest_config.h"
#include "data/records/chests/gacha_config.h"

/// What a chest's tables come to for the player: the chances, in percent, by which `ChestDraw` draws.
namespace data::Rules {

/// The chance that one opening gives something of a kind.
struct ChestOdds {
    float Car = 0;
    float Accessory = 0;
    float Blueprint = 0;
};
ChestOdds OddsOfKinds(const GachaConfig& tables);

/// A table of weights as shares of 100, in its own order. An absent table gives an empty one.
template <class Key>
Dictionary<Key, float> InPercent(const Dictionary<Key, float>& weights) {
    Dictionary<Key, float> shares;
    for (const auto& entry : Extensions::BalancePercent(Extensions::ConvertToRandomComponents(weights)))
        shares.Add(entry.Type, entry.Value);
    return shares;
}

/// A chance as text: "12.5%". More than two decimals tell nobody anything.
std::string ToPercentText(float percent);
/// "Cars - 5%".
std::string WithChance(const std::string& kind, float percent);

/// How many fragments one blueprint brings: "x3 - x5", or "x3" where it is always the same.
std::string FragmentAmounts(const GachaConfig& tables);

}  // namespace data::Rules
