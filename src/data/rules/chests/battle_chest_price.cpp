/*
 * Turns a battle chest's difficulty, state and start time into the time when it is ready and the
 * gold that opens it at once, both from the same number of hours.
 */
#include "data/rules/chests/battle_chest_price.h"

#include "data/rules/chests/chest_facts.h"
#include "engine/math/scalar.h"

namespace data::Rules {

double BattleChestUnlockHours(DifficultType difficulty) {
    return QuorUtils::GetDefaultUnlockDurationFromDifficulty(difficulty) * QuorUtils::GetBattleChestWaitTimeModifier();
}

DateTime BattleChestReadyTime(const BattleChestItem& chest) {
    return chest.UnlockTime.AddHours(BattleChestUnlockHours(chest.Difficulty));
}

int BattleChestOpenNowPrice(const BattleChestItem& chest, DateTime now) {
    if (chest.State == BattleChestState::Available) return 0;

    const double hours = BattleChestUnlockHours(chest.Difficulty);
    const bool isCounting = chest.State == BattleChestState::InProgress;
    // Before the countdown starts, the whole wait is left. A wait of 0 hours leaves nothing, which
    // also avoids dividing by 0.
    const double left = !isCounting ? 1 : hours > 0 ? 1 - (now - chest.UnlockTime).TotalHours() / hours : 0;
    // Rounds up to a tenth, from 1 to 10: when 3 of 8 hours are gone, 0.625 is left, so 7 tenths,
    // or 35 of 50 gold.
    int tenths = 1;
    while (tenths < 10 && left > tenths / 10.0) ++tenths;
    return Math::RoundToInt(tenths / 10.0 * QuorUtils::GetDefaultOpenPriceFromDifficulty(chest.Difficulty));
}

}  // namespace data::Rules
