#include "race/results/result_records.h"

#include "common/console/console_extensions.h"
#include "engine/core/global.h"

namespace race {

void RaceStandingItemData::SetRankNumber(int rankNumber) {
    if (rankNumber < 1) ConsoleExtensions::LogErrorWithStackTrace("Rank không thể nhỏ hơn 1");
    _rankNumber = std::max(rankNumber, 1);
}

EndGameUiData& EndGameUiData::Current() {
    return Global<EndGameUiData>();
}

}  // namespace race
