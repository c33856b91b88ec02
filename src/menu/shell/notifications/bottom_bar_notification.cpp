#include "menu/shell/notifications/bottom_bar_notification.h"

#include "engine/core/describe.h"
#include "net/store/economy/chests.h"
#include "net/store/economy/free_rewards.h"
#include "net/store/progress/rank.h"
#include "services/events/screen_events.h"

namespace menu {
namespace {

bool HasFreeOffer() {
    return DataManagerStatic::HasFreeGold() || DataManagerStatic::HasFreeChest();
}

}  // namespace

DESCRIBE(BottomBarNotification, FIELD(shopFreeNotificationNode));
DESCRIBE(LeaderBoardNotification, FIELD(rankRewardNotificationNode));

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
    EventManager::OnShowLayerComplete += Bind(this, &LeaderBoardNotification::OnShowLayerComplete);
    LoadLeaderBoardNotification();
}

void LeaderBoardNotification::WhenDestroyed() {
    EventManager::OnShowLayerComplete -= Bind(this, &LeaderBoardNotification::OnShowLayerComplete);
}

void LeaderBoardNotification::OnShowLayerComplete(Shared<ShowLayerData> shown) {
    if (shown->LayerTypes.Contains(LayerType::MainPvPLayer)) LoadLeaderBoardNotification();
}

Task<> LeaderBoardNotification::LoadLeaderBoardNotification() {
    co_await DataManagerStatic::GetPVPSeasonInfo(false);
    if (IsAlive()) rankRewardNotificationNode->SetState(DataManagerStatic::HasRankMilestoneToClaim());
}

}  // namespace menu
