#include "services/cache/game_cache.h"

#include "common/events/static_event_broker.h"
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
    auto merged = List<Shared<RewardItem>>::New();
    for (const auto& reward : _rewardEndGame) {
        auto line = merged.Find([&](const auto& other) {
            return other->RewardType == reward->RewardType && other->ItemId == reward->ItemId;
        });
        if (!line) {
            line = New<RewardItem>({.RewardType = reward->RewardType, .ItemId = reward->ItemId});
            merged.Add(line);
        }
        line->QuantityMin += reward->QuantityMin;
        line->QuantityMax += reward->QuantityMax;
        line->Quantity += reward->Quantity;
    }
    return merged;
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
