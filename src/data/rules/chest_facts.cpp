#include "data/rules/chest_facts.h"

#include <algorithm>

#include "common/text/ui_text_content.h"
#include "data/config/chest_queries.h"
#include "engine/core/log.h"

namespace data::QuorUtils {

double GetDefaultUnlockDurationFromDifficulty(DifficultType chestDifficulty) {
    const auto config = ConfigData::GetBattleChestConfig();
    if (!config) return 0;
    const auto rules =
        config->ProgressConfigs.Find([&](const auto& each) { return each->Difficulty == chestDifficulty; });
    return rules ? rules->DefaultUnlockTime : 0;
}

double GetBattleChestWaitTimeModifier() {
    const auto config = ConfigData::GetBattleChestConfig();
    return config ? 1 - std::clamp(config->ReduceWaitTimePercentForSubs / 100.0, 0.0, 1.0) : 0;
}

std::string GetChestNameInEnglish(const String& chestId) {
    const auto term = ConfigData::GetChestNameByChestID(chestId);
    if (term.IsNullOrEmpty()) Log::Error("Cant find chest name with id {}", chestId.Str());
    return UITextContent::GetI2InEnglish(term);
}

}  // namespace data::QuorUtils
