#include "services/cache/game_cache.h"

#include "common/events/static_event_broker.h"
#include "data/rules/economy/rewards.h"
#include "engine/core/global.h"

namespace services {

GameCache& GameCache::Current() {
    return Global<GameCache>();
}

void GameCache::SetIsOpenTutPvP(bool isOpen) {
    Broker().OnOpenTutPvP.Raise(isOpen);
    _isOpenTutPvP = isOpen;
}

List<Shared<RewardItem>> GameCache::GetCacheRewardEndGame() const {
    return Rules::MergeRewards(_rewardEndGame);
}

int GameCache::GetCurrencyEndGame(int id) const {
    return _rewardEndGame.Sum([&](const auto& reward) {
        return reward->RewardType == RewardType::Currency && reward->ItemId == id ? reward->Quantity : 0;
    });
}

PvPRankData& PvPRankData::Current() {
    return Global<PvPRankData>();
}

}  // namespace services
