/*
 * Looks up what the configuration says about battle chests by difficulty, and falls back to 0 or
 * an empty id where it says nothing. The getters that take a difficulty all go through
 * `BattleChestRulesOf`, so a missing configuration and a missing difficulty come out the same.
 */
#include "data/rules/chests/chest_facts.h"

#include <algorithm>

#include "data/config/chest_queries.h"
#include "data/records/chests/gacha_config.h"

namespace data::QuorUtils {
namespace {

Shared<BattleChestProgressConfig> BattleChestRulesOf(DifficultType difficulty) {
    const auto config = ConfigData::GetBattleChestConfig();
    return config ? config->ProgressConfigs.Find([&](const auto& each) { return each->Difficulty == difficulty; })
                  : nullptr;
}

}  // namespace

double GetDefaultUnlockDurationFromDifficulty(DifficultType chestDifficulty) {
    const auto rules = BattleChestRulesOf(chestDifficulty);
    return rules ? rules->DefaultUnlockTime : 0;
}

int GetDefaultOpenPriceFromDifficulty(DifficultType chestDifficulty) {
    const auto rules = BattleChestRulesOf(chestDifficulty);
    return rules ? rules->OpenNowPrice : 0;
}

String GetBattleChestId(DifficultType difficulty, int tierId) {
    const auto rules = BattleChestRulesOf(difficulty);
    // Tiers run from 1 to 3. Without this check, any other number would be taken for tier 3 below.
    if (!rules || tierId < 1 || tierId > 3) return "";
    const auto& rewards = *rules->ChestRewards;
    const auto& ids = tierId == 1 ? rewards.Tier1 : tierId == 2 ? rewards.Tier2 : rewards.Tier3;
    return ids.IsEmpty() ? "" : ids.Last();
}

double GetBattleChestWaitTimeModifier() {
    const auto config = ConfigData::GetBattleChestConfig();
    // The factor that remains after the reduction: 25 percent gives 0.75. The clamp keeps it from
    // 0 to 1, so the wait can neither turn negative nor grow.
    return config ? 1 - std::clamp(config->ReduceWaitTimePercentForSubs / 100.0, 0.0, 1.0) : 0;
}

// This is the raw weight, not a percentage. The chest has to have draw tables.
float GetGachaRandomRate(GachaRandomType randomType, const Shared<ChestItem>& chestItem) {
    return chestItem->GachaConfig->GachaRandomRate.GetOrDefault(randomType);
}

}  // namespace data::QuorUtils
