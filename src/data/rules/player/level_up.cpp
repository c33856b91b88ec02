#include "data/rules/player/level_up.h"

#include "data/rules/economy/rewards.h"
#include "data/rules/player/feature_unlocks.h"

namespace data::Rules {

Change UpLevelAndClaimReward(const Shared<PlayerData>& player, const LevelUpRequestData& request) {
    const auto gain = LevelsDue(*player);
    Require(gain.Level > player->Level, ReturnCode::NotEnoughCondition);
    if (request.IsX2Reward) TripleCash(gain.Rewards);
    ReachLevel(*player, gain);
    RefreshUnlockStatus(player);

    Change change(player);
    change.Rewards = gain.Rewards;
    if (request.IsX2Reward) change.Count(QuestKeyType::WatchAdsReward);
    return change;
}

}  // namespace data::Rules
