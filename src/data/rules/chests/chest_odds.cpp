/*
 * Works out the chances from the same weights that the draw uses, and puts them and the fragment
 * amounts into text.
 */
#include "data/rules/chests/chest_odds.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/text/format.h"

namespace data::Rules {

ChestOdds OddsOfKinds(const GachaConfig& tables) {
    using enum GachaRandomType;
    const auto rateOf = [&](GachaRandomType kind) { return tables.GachaRandomRate.GetOrDefault(kind); };
    const auto share = [](float part, float all) { return all > 0 ? part / all : 0; };

    const float draws = rateOf(AccessoryBlueprint) + rateOf(AccessoryBlueprintCar) + rateOf(Car);
    // A car and parts can come together, so the three chances may exceed 100. Weights of 50 for
    // parts, 30 for both and 20 for a car give 50% for a car and a share of 0.8 for parts. With
    // accessories to blueprints at 3 to 1, that makes 60% and 20%.
    const float partsShare = share(rateOf(AccessoryBlueprint) + rateOf(AccessoryBlueprintCar), draws);
    const float parts = rateOf(Accessory) + rateOf(Blueprint);
    return {.Car = 100 * share(rateOf(AccessoryBlueprintCar) + rateOf(Car), draws),
            .Accessory = 100 * partsShare * share(rateOf(Accessory), parts),
            .Blueprint = 100 * partsShare * share(rateOf(Blueprint), parts)};
}

std::string ToPercentText(float percent) {
    return Format("{0}%", std::round(percent * 100) / 100);
}

std::string WithChance(const std::string& kind, float percent) {
    return kind + " - " + ToPercentText(percent);
}

std::string FragmentAmounts(const GachaConfig& tables) {
    int least = std::numeric_limits<int>::max();
    int most = 0;
    for (const auto& [car, weights] : tables.NumberBlueprintUnlockRateByCar) {
        for (const auto& [amount, weight] : weights) {
            // An amount without weight is never drawn, so it must not widen the range shown.
            if (weight <= 0) continue;
            least = std::min(least, amount);
            most = std::max(most, amount);
        }
    }
    // No amount had any weight, and `least` still holds its starting value.
    if (most == 0) return "";
    return least == most ? Format("x{0}", most) : Format("x{0} - x{1}", least, most);
}

}  // namespace data::Rules
