#include "menu/shell/notifications/bottom_bar_notification.h"

#include "common/time/delays.h"
#include "data/config/rank_queries.h"
#include "data/records/player/player_data.h"
#include "data/records/rank/leaderboard.h"
#include "data/records/rank/player_rank.h"
#include "engine/core/describe.h"
#include "net/offline/cached_records.h"
#include "net/store/economy/chests.h"
#include "net/store/economy/free_rewards.h"
#include "net/store/player.h"
#include "services/events/screen_events.h"

namespace menu {
namespace {

constexpr float SettleSeconds = 0.5f;
constexpr float PlayerSeconds = 2;

bool HasRewardWaiting(const PlayerRank& rank) {
    const auto reply = LocalDatabaseManager::GetOldGetLeaderBoardDataResponse();
    const auto claimed = reply ? reply->RewardClaimProgress : List<int>();
    const auto rewards = ConfigData::GetListRankConfigByRankType(rank.CurrentRankType);
    for (int index = 0; index < rewards.Count(); ++index) {
        if (rewards[index]->RankScore <= rank.CurrentRankScore && !claimed.Contains(index)) return true;
    }
    return false;
}

bool HasFreeOffer() {
    return DataManagerStatic::HasFreeGold() || DataManagerStatic::HasFreeChest();
}

}  // namespace

DESCRIBE(BottomBarNotification, FIELD(shopFreeNotificationNode));
DESCRIBE(LeaderBoardNotification);

void BottomBarNotification::WhenStarted() {
    shopFreeNotificationNode->SetAnimationEnabled(false);
    EventManager::OnShowLayerComplete += Bind(this, &BottomBarNotification::OnShowLayerComplete);
    InitializeShopFreeNotificationState();
}

void BottomBarNotification::WhenDestroyed() {
    EventManager::OnShowLayerComplete -= Bind(this, &BottomBarNotification::OnShowLayerComplete);
}

void BottomBarNotification::EachFrame() {
    if (HasFreeOffer() != _wasFree) InitializeShopFreeNotificationState();
}

void BottomBarNotification::InitializeShopFreeNotificationState() {
    _wasFree = HasFreeOffer();
    shopFreeNotificationNode->SetState(_wasFree);
}

void LeaderBoardNotification::WhenStarted() {
    EventManager::OnLoadLeaderBoardNotification += Bind(this, &LeaderBoardNotification::LoadLeaderBoardNotification);
    LoadLeaderBoardNotification();
}

void LeaderBoardNotification::WhenDestroyed() {
    EventManager::OnLoadLeaderBoardNotification -= Bind(this, &LeaderBoardNotification::LoadLeaderBoardNotification);
}

Task<> LeaderBoardNotification::LoadLeaderBoardNotification() {
    co_await WaitSeconds(SettleSeconds, DestructionToken());
    if (!DataManagerStatic::PlayerData()) co_await WaitSeconds(PlayerSeconds, DestructionToken());
    const auto player = DataManagerStatic::PlayerData();
    if (player && player->PlayerRank) Find<Image>()->SetEnabled(HasRewardWaiting(*player->PlayerRank));
}

}  // namespace menu
