#include "data/rules/chest_facts.h"

#include <algorithm>

#include "common/text/ui_text_content.h"
#include "data/config/chest_queries.h"
#include "data/records/chests/gacha_config.h"
#include "data/rules/display_names.h"
#include "engine/core/log.h"

namespace data::QuorUtils {
namespace {

Shared<BattleChestProgressConfig> BattleChestRulesOf(DifficultType difficulty) {
    const auto config = ConfigData::GetBattleChestConfig();
    return config ? config->ProgressConfigs.Find([&](const auto& each) { return each->Difficulty == difficulty; })
                  : nullptr;
}

String ChestNameTerm(const String& chestId) {
    auto term = ConfigData::GetChestNameByChestID(chestId);
    if (term.IsNullOrEmpty()) Log::Error("Cant find chest name with id {}", chestId.Str());
    return term;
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

double GetBattleChestWaitTimeModifier() {
    const auto config = ConfigData::GetBattleChestConfig();
    return config ? 1 - std::clamp(config->ReduceWaitTimePercentForSubs / 100.0, 0.0, 1.0) : 0;
}

float GetGachaRandomRate(GachaRandomType randomType, const Shared<ChestItem>& chestItem) {
    return chestItem->GachaConfig->GachaRandomRate.GetOrDefault(randomType);
}

std::string GetChestName(const String& chestId) {
    return GetI2(ChestNameTerm(chestId));
}

std::string GetChestNameInEnglish(const String& chestId) {
    return UITextContent::GetI2InEnglish(ChestNameTerm(chestId));
}

}  // namespace data::QuorUtils
