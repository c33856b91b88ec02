#include "menu/shared/milestones/mile_stone_reward_item.h"

#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/core/frame_time.h"
#include "engine/text/format.h"
#include "menu/shared/events/reward_events.h"
#include "services/analytics/analytics.h"
#include "ui/icons/assets_manager.h"

namespace menu {
namespace {

constexpr float PulseScale = 1.8f;
constexpr float PulseSeconds = 0.15f;
constexpr float RestingButtonScale = 0.9f;
constexpr float SecondsBetweenTaps = 0.5f;

}  // namespace

DESCRIBE_ENUM(MileStoneState, CanClaim, Locked, Claimed);
DESCRIBE(MilestoneStateObject, FIELD(_mileStoneState));
DESCRIBE(MileStoneRewardItem, FIELD(_mileStoneValue), FIELD(_rewardValueText), FIELD(_rewardIcon),
         FIELD(_milestoneStateObjects), FIELD(_canClaimRerwardObject), FIELD(_claimRewardButton), FIELD(_animaionItem),
         FIELD(_notificationNode), FIELD(_targetUiTutorialTap), METHOD(OnClaimRewardButton));

void MileStoneRewardItem::LoadRewardItemData(const RewardProgressItemData& mileStoneItemData) {
    const bool canClaim = mileStoneItemData.MileStoneState == MileStoneState::CanClaim;
    const bool isJustReached = canClaim && _currentMileStoneState != MileStoneState::CanClaim;
    _data = mileStoneItemData;
    const auto& reward = _data.Rewards.First();
    _mileStoneValue->SetText(ToText(_data.Score, "N0"));
    _rewardValueText->SetText(ToText(reward->Quantity, "N0"));
    AssetsManager::SetSpriteByRewardIcon(_rewardIcon, reward);
    ShowDot(canClaim);

    if (isJustReached) {
        _pulse.Complete();
        _pulse = Tweens::Scale(_canClaimRerwardObject, PulseScale, PulseSeconds).Repeat(2, Loop::Yoyo);
    }
    Tweens::Scale(_claimRewardButton->GetTransform(), canClaim ? 1 : RestingButtonScale, PulseSeconds);
    _animaionItem->TriggerAnimaion(canClaim);
    _claimRewardButton->SetInteractable(canClaim);
    for (const auto& part : _milestoneStateObjects) part->GetObject()->SetActive(part->State() == _data.MileStoneState);
    SetCurrentMileStoneState(_data.MileStoneState);
}

void MileStoneRewardItem::ShowDot(bool isLit) {
    const auto type = EnumName(_data.QuestType);
    _notificationNode->SetId(fmt::format("{}_MILESTONE_{}", type, _data.Index),
                             NotificationNodeHelper::GenerateId(type));
    _notificationNode->SetState(isLit);
}

void MileStoneRewardItem::SetCurrentMileStoneState(MileStoneState state) {
    _currentMileStoneState = state;
    OnChangeState.Raise(state);
}

void MileStoneRewardItem::OnClaimRewardButton() {
    if (_timeClick && Time::Now() - *_timeClick < SecondsBetweenTaps) return;
    _timeClick = Time::Now();
    EventManager::ClaimRewardMileStoneReward.CallIfSet(Bind(this, [this](bool isClaimed) {
        OnClaimReward.Raise(isClaimed);
        if (!isClaimed) return;
        FirebaseManager::FirebaseUITrackingLog("ui_quest", _data.QuestType == QuestType::DailyQuest
                                                               ? "ui_quest_dailyquest_reward_claim"
                                                               : "ui_quest_weeklyquest_reward_claim");
    }));
}

}  // namespace menu
